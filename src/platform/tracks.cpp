// Everything in the scene that takes time. Values are worked out when they are read, so a step costs nothing
// but the ends that fall into it, and each of those runs at its exact time.
#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/scene.h"

namespace wendlecott {

namespace {

// While objects move by themselves, a resting pointer looks this often what lies under it.
constexpr Ticks look_interval = 20'000;

// So many callbacks at one moment can only be a chain of timers of no length.
constexpr int most_at_once = 100'000;

// Later than any moment that is reached. It must not be added to a start, which would overflow, so
// ScheduleEnd leaves out stopwatches, whose length this is.
constexpr Ticks never = std::numeric_limits<Ticks>::max();

// Rounds to whole microseconds; a negative time becomes 0.
Ticks ToTicks(double seconds) {
  return seconds > 0 ? std::llround(seconds * 1e6) : 0;
}

double ToSeconds(Ticks ticks) {
  return static_cast<double>(ticks) / 1e6;
}

double Eased(double way, Ease ease) {
  if (ease == speeding_up) return way * way;
  if (ease == slowing_down) return way * (2 - way);
  return ease == softly ? way * way * (3 - 2 * way) : way;
}

// Fades and tints leave an object where it is, so they need no looks at what lies under the
// pointer. The answer must stay the same while a track lives, or moving_ would lose count; the
// same goes for Passes and passing_.
bool Moves(const Track& track) {
  return track.what == Track::What::Property && track.property != Property::Alpha &&
         track.property != Property::Tint;
}

// What takes longer is too slow to be seen on its way.
constexpr Ticks slow_length = 20'000'000;

bool Passes(const Track& track) {
  return (track.what == Track::What::Property || track.what == Track::What::Clip) && !track.loop &&
         track.length < slow_length;
}

struct Channels {
  int first;
  int last;
};

// A range with both ends included. It needs X next to Y and ScaleX next to ScaleY in Node. The
// first channel takes the value a of a key, the second b; Tint is one channel for all three
// values.
Channels ChannelsOf(Property property) {
  switch (property) {
    case Property::X:
      return {Node::X, Node::X};
    case Property::Y:
      return {Node::Y, Node::Y};
    case Property::Position:
      return {Node::X, Node::Y};
    case Property::ScaleX:
      return {Node::ScaleX, Node::ScaleX};
    case Property::ScaleY:
      return {Node::ScaleY, Node::ScaleY};
    case Property::Scale:
      return {Node::ScaleX, Node::ScaleY};
    case Property::Angle:
      return {Node::Angle, Node::Angle};
    case Property::Alpha:
      return {Node::Alpha, Node::Alpha};
    case Property::Tint:
      return {Node::Tint, Node::Tint};
  }
  return {Node::X, Node::X};
}

double ClipSeconds(const Node& node) {
  const auto clip = std::ranges::find(node.clips, node.clip, &Clip::name);
  if (clip != node.clips.end()) return clip->seconds;
  return node.kind == Kind::Video ? video_seconds : clip_seconds;
}

// Frames count from 0: at 10 frames a second, a clip of 2 seconds ends with frame 19. A clip too
// short for one frame still has frame 0.
int LastFrame(const Node& node) {
  return std::max(0, static_cast<int>(std::lround(ClipSeconds(node) * frames_per_second)) - 1);
}

}  // namespace

// A track that drives two channels sits in neighbouring ones, so a look at the channel before is
// enough to list it once. The list is a copy, which stays whole while StopTrack takes tracks off
// the node.
std::vector<std::uint32_t> Scene::TracksOf(const Node& node) {
  std::vector<std::uint32_t> tracks = node.delays;
  for (int channel = 0; channel < Node::channel_count; ++channel) {
    const std::uint32_t track = node.track[channel];
    if (track != Node::none && (channel == 0 || node.track[channel - 1] != track)) tracks.push_back(track);
  }
  for (const std::uint32_t track : {node.clip_track, node.countdown, node.stopwatch}) {
    if (track != Node::none) tracks.push_back(track);
  }
  return tracks;
}

// Takes a free slot before it adds a new one. The caller has to note the index in the node, where
// StopTrack and the readers expect it.
std::uint32_t Scene::StartTrack(std::uint32_t node, Track track) {
  std::uint32_t index = 0;
  if (free_tracks_.empty()) {
    index = static_cast<std::uint32_t>(tracks_.size());
    tracks_.emplace_back();
  } else {
    index = free_tracks_.back();
    free_tracks_.pop_back();
  }
  // A slot is used again, and the queue may still hold the end of an earlier track in it. The new
  // life keeps that end from stopping this track.
  track.life = tracks_[index].life + 1;
  track.node = node;
  track.order = ++started_;
  track.frozen = nodes_[node].frozen;
  // A running track keeps the moment of its start here, a frozen one the time that it has run,
  // which is none yet.
  track.start = track.frozen ? 0 : now_;
  tracks_[index] = std::move(track);
  if (!tracks_[index].frozen) {
    if (Moves(tracks_[index])) ++moving_;
    if (Passes(tracks_[index])) ++passing_;
    ScheduleEnd(index);
  }
  return index;
}

// Ends are not taken out of the queue when a track stops or freezes. They carry the life of the
// track, and Advance drops those whose life is over.
void Scene::ScheduleEnd(std::uint32_t index) {
  const Track& track = tracks_[index];
  if (track.loop || track.what == Track::What::Stopwatch) return;
  ends_.push({track.start + track.length, track.order, index, track.life});
}

void Scene::Freeze(std::uint32_t index, bool frozen) {
  Track& track = tracks_[index];
  if (track.frozen == frozen) return;
  // A track started at 2 s and frozen at 5 s keeps 3 s. Let go at 9 s, it gets a start of 6 s and
  // so has still run for 3 s. Doing this twice for one state would spoil the start, hence the
  // return above.
  track.start = now_ - track.start;  // from a moment to the time gone, and back
  track.frozen = frozen;
  ++track.life;  // its end in the queue is void
  if (Moves(track)) moving_ += frozen ? -1 : 1;
  if (Passes(track)) passing_ += frozen ? -1 : 1;
  if (!frozen) ScheduleEnd(index);
}

// Leaves the object as it looks at this moment and drops the callback without calling it. Advance
// calls the callback of a track that ran to its end by itself.
void Scene::StopTrack(std::uint32_t index) {
  Track& track = tracks_[index];
  Node& node = nodes_[track.node];
  switch (track.what) {
    case Track::What::Property: {
      const auto [first, last] = ChannelsOf(track.property);
      if (track.property == Property::Tint) {
        node.tint = ReadTint(node);
      } else {
        // The values must be read before the channels are cleared below, since ReadMoving finds
        // the track through them. An offset is thereby added to the value for good.
        for (int channel = first; channel <= last; ++channel) node.value[channel] = ReadMoving(node, channel);
      }
      for (int channel = first; channel <= last; ++channel) node.track[channel] = Node::none;
      break;
    }
    case Track::What::Clip:
      // FrameOf needs clip_track, so the frame is taken before that is cleared.
      node.frame = FrameOf(node);
      node.clip_track = Node::none;
      break;
    case Track::What::Countdown:
      node.countdown = Node::none;
      break;
    case Track::What::Stopwatch:
      node.stopwatch = Node::none;
      break;
    case Track::What::Delay:
      std::erase(node.delays, index);
      break;
  }
  // A frozen track was already taken off both counts by Freeze.
  if (!track.frozen && Passes(track)) --passing_;
  if (!track.frozen && Moves(track)) {
    --moving_;
    changed_ = true;  // the pointer has not seen the last of its way
  }
  // The reset would set the life back, and an old end in the queue could then match a later track
  // in this slot.
  const std::uint32_t life = track.life + 1;
  const Callback end = std::move(track.end);  // goes last: as what it owns goes, that may start other tracks
  track = Track();
  track.life = life;
  free_tracks_.push_back(index);
}

// Goes from one end or look to the next until the target, with now_ set to the exact time of each,
// so that a callback that starts a track starts it at that time and not at the end of the step.
void Scene::Advance(double seconds) {
  if (guarded_ > 0) {
    log_.Mistake("a callback can't advance the time");
    return;
  }
  GrantWishes();
  // The sum is rounded, not each step: 60 steps of a sixtieth of a second make 1,000,000 ticks,
  // while steps rounded to 16,667 would make 1,000,020.
  wanted_ += std::max(0.0, seconds);
  const Ticks target = std::max<Ticks>(now_, std::llround(wanted_ * 1e6));
  int at_once = 0;
  while (true) {
    if (changed_) {
      if (on_change) on_change();
      changed_ = false;  // it has seen what its own handlers changed
    }
    while (!ends_.empty() && tracks_[ends_.top().track].life != ends_.top().life) ends_.pop();
    const Ticks end_time = ends_.empty() ? never : ends_.top().time;
    // The next multiple of the interval after now: 60,000 both from 45,000 and from 40,000. It
    // lies strictly later, so looks can't hold the time still.
    const Ticks look_time = moving_ > 0 ? (now_ / look_interval + 1) * look_interval : never;
    const Ticks next = std::min(end_time, look_time);
    if (next > target) break;
    // Only a chain within one moment counts, so the number starts again as soon as the time moves
    // on.
    if (next > now_) at_once = 0;
    now_ = std::max(now_, next);
    // When both fall on one moment, the end goes first.
    if (look_time < end_time) {
      changed_ = true;
      continue;
    }
    const std::uint32_t track = ends_.top().track;
    ends_.pop();
    // Taken out first, for StopTrack would drop it. The track is stopped before the call, so the
    // callback finds the object at its last values and can start the next track on it.
    const Callback end = std::move(tracks_[track].end);
    StopTrack(track);
    if (++at_once > most_at_once) {
      // Leaving out the callback is what breaks the chain, as it can't start the next timer.
      log_.Mistake("timers of no length start each other without end");
    } else if (end) {
      Guard(end);
    }
  }
  now_ = target;
}

// In a loop of 2 s, 5 s gone are 1 s. Other tracks stay at their length once they are over.
Ticks Scene::Elapsed(const Track& track) const {
  const Ticks gone = track.frozen ? track.start : now_ - track.start;
  return track.loop && track.length > 0 ? gone % track.length : std::min(gone, track.length);
}

// Expects keys in the order of their time. Each key's ease shapes the way towards it: from 0 at 1
// s to 10 at 3 s, evenly, 1.5 s is a quarter of the way and gives 2.5.
Key Scene::Sample(const Track& track) const {
  const Keys& keys = track.keys;
  const Ticks elapsed = Elapsed(track);
  if (elapsed >= track.length && !track.loop) return keys.back();
  const double time = ToSeconds(elapsed);
  std::size_t next = 0;
  while (next < keys.size() && keys[next].time <= time) ++next;
  if (next == 0) return keys.front();
  if (next == keys.size()) return keys.back();
  // The search went past all keys up to this time, so the next one is later than the one before
  // and the division can't be by 0.
  const Key& from = keys[next - 1];
  const Key& to = keys[next];
  const double way = Eased((time - from.time) / (to.time - from.time), to.ease);
  return {time, evenly, from.a + (to.a - from.a) * way, from.b + (to.b - from.b) * way,
          from.c + (to.c - from.c) * way};
}

// Only for a channel that has a track, and not for Tint, which has three values and ReadTint. An
// offset is added to the node's own value, which can thus change meanwhile.
double Scene::ReadMoving(const Node& node, int channel) const {
  const Track& track = tracks_[node.track[channel]];
  const Key sample = Sample(track);
  const double value = channel == ChannelsOf(track.property).first ? sample.a : sample.b;
  return track.offset ? node.value[channel] + value : value;
}

Color Scene::ReadTint(const Node& node) const {
  if (node.track[Node::Tint] == Node::none) return node.tint;
  const Track& track = tracks_[node.track[Node::Tint]];
  const Key sample = Sample(track);
  if (!track.offset) return {sample.a, sample.b, sample.c};
  return {node.tint.r + sample.a, node.tint.g + sample.b, node.tint.b + sample.c};
}

// Replaces what moves the same channels, whose callback is then not called. Without a node or keys
// nothing happens, and end is not called either.
const Object& Object::Animate(Property property, Keys keys, Callback end, Motion motion) const {
  Node* node = GetNode();
  if (!node || keys.empty()) return *this;
  const Channels channels = ChannelsOf(property);
  // Keys that begin later get one at 0 with the present value, so the motion sets out from where
  // the object is.
  if (keys.front().time > 0) {
    Key start;
    if (!motion.offset && property == Property::Tint) {
      const Color tint = Tint();
      start = {0, evenly, tint.r, tint.g, tint.b};
    } else if (!motion.offset) {
      start = {0, evenly, scene_->Read(*node, channels.first),
               channels.last > channels.first ? scene_->Read(*node, channels.last) : 0};
    }
    keys.insert(keys.begin(), start);
  }
  // Rounded like the length below, so that the last key lies exactly at the end of the track.
  for (Key& key : keys) key.time = ToSeconds(ToTicks(key.time));
  Stop(property);
  Track track;
  track.what = Track::What::Property;
  track.property = property;
  track.length = ToTicks(keys.back().time);
  // A loop of no length becomes a plain track that ends at once and leaves its last key.
  track.loop = motion.loop && track.length > 0;
  track.offset = motion.offset;
  track.keys = std::move(keys);
  if (!motion.loop) track.end = std::move(end);
  const std::uint32_t started = scene_->StartTrack(index_, std::move(track));
  for (int channel = channels.first; channel <= channels.last; ++channel) node->track[channel] = started;
  scene_->changed_ = true;
  return *this;
}

// With 0 seconds both keys lie at 0 and the length is 0, so Sample gives the new alpha right away;
// the callback still waits for Advance.
const Object& Object::FadeTo(double alpha, double seconds, Callback end) const {
  return Animate(Property::Alpha, {{0, evenly, Alpha()}, {seconds, evenly, alpha}}, std::move(end));
}

// Offsets go on, since they add to whatever value the node has.
void Scene::EndMotion(const Node& node, int channel) {
  const std::uint32_t track = node.track[channel];
  if (track != Node::none && !tracks_[track].offset) StopTrack(track);
}

// A track of two channels stops as a whole: stopping X also ends a motion of Position, and Y stays
// where it was.
const Object& Object::Stop(Property property) const {
  if (Node* node = GetNode()) {
    const auto [first, last] = ChannelsOf(property);
    for (int channel = first; channel <= last; ++channel) {
      const std::uint32_t track = node->track[channel];
      if (track != Node::none) scene_->StopTrack(track);
    }
  }
  return *this;
}

bool Object::IsAnimated(Property property) const {
  const Node* node = GetNode();
  const auto [first, last] = ChannelsOf(property);
  return node && (node->track[first] != Node::none || node->track[last] != Node::none);
}

const Object& Object::AddClip(Clip clip) const {
  if (Node* node = GetNode()) {
    std::erase_if(node->clips, [&](const Clip& old) { return old.name == clip.name; });
    for (std::string& picture : clip.pictures) picture = scene_->Meet(picture);
    node->clips.push_back(std::move(clip));
  }
  return *this;
}

int Scene::FrameOf(const Node& node) const {
  if (node.clip_track == Node::none) return node.frame;
  const double gone = ToSeconds(Elapsed(tracks_[node.clip_track]));
  // The small addition helps where a product falls just short of a whole number: 0.29 s at 100
  // frames a second comes out below 29 and would show frame 28. At the very end the quotient is
  // one past the last frame, which the minimum catches.
  return std::min(LastFrame(node), static_cast<int>(gone * frames_per_second + 1e-6));
}

// The callback of a clip that is replaced is dropped, and so is that of a loop, which has no end.
const Object& Object::Play(std::string_view clip, Callback end, bool loop) const {
  Node* node = GetNode();
  if (!node) return *this;
  StopClip();
  node->clip = clip;
  Track track;
  track.what = Track::What::Clip;
  track.length = ToTicks(ClipSeconds(*node));
  track.loop = loop && track.length > 0;
  if (!loop) track.end = std::move(end);
  node->clip_track = scene_->StartTrack(index_, std::move(track));
  return *this;
}

const Object& Object::SetFrame(std::string_view clip, int frame) const {
  Node* node = GetNode();
  if (!node) return *this;
  // Has to come before the new frame is set, as stopping writes the frame that was showing. The
  // new clip is set next because LastFrame depends on it.
  StopClip();
  node->clip = clip;
  node->frame = std::clamp(frame, 0, LastFrame(*node));
  return *this;
}

const Object& Object::StopClip() const {
  const Node* node = GetNode();
  if (node && node->clip_track != Node::none) scene_->StopTrack(node->clip_track);
  return *this;
}

int Object::Frame() const {
  const Node* node = GetNode();
  return node ? scene_->FrameOf(*node) : 0;
}

bool Object::IsPlaying() const {
  const Node* node = GetNode();
  return node && node->clip_track != Node::none;
}

// An object can have many delays at once, and a new one leaves the others alone. Even with 0
// seconds the call comes from Advance, not from here.
const Object& Object::After(double seconds, Callback call) const {
  if (Node* node = GetNode()) {
    Track track;
    track.what = Track::What::Delay;
    track.length = ToTicks(seconds);
    track.end = std::move(call);
    node->delays.push_back(scene_->StartTrack(index_, std::move(track)));
  }
  return *this;
}

// An object has one countdown: a new one replaces the old, whose callback is not called.
const Object& Object::Countdown(double seconds, Callback end) const {
  StopCountdown();
  if (Node* node = GetNode()) {
    Track track;
    track.what = Track::What::Countdown;
    track.length = ToTicks(seconds);
    track.end = std::move(end);
    node->countdown = scene_->StartTrack(index_, std::move(track));
  }
  return *this;
}

const Object& Object::StopCountdown() const {
  const Node* node = GetNode();
  if (node && node->countdown != Node::none) scene_->StopTrack(node->countdown);
  return *this;
}

// Not below 0, as Elapsed stops at the length. 0 also stands for no countdown.
double Object::CountdownLeft() const {
  const Node* node = GetNode();
  if (!node || node->countdown == Node::none) return 0;
  const Track& track = scene_->tracks_[node->countdown];
  return ToSeconds(track.length - scene_->Elapsed(track));
}

double Object::Stopwatch() const {
  const Node* node = GetNode();
  if (!node) return 0;
  if (node->stopwatch == Node::none) return node->stopwatch_reading;
  return node->stopwatch_reading + ToSeconds(scene_->Elapsed(scene_->tracks_[node->stopwatch]));
}

// Stopping the track does not add its time to the reading. To halt the watch at its present time,
// pass what Stopwatch() gives, with running false.
const Object& Object::SetStopwatch(double seconds, bool running) const {
  Node* node = GetNode();
  if (!node) return *this;
  if (node->stopwatch != Node::none) scene_->StopTrack(node->stopwatch);
  node->stopwatch_reading = seconds;
  if (running) {
    Track track;
    track.what = Track::What::Stopwatch;
    track.length = never;
    node->stopwatch = scene_->StartTrack(index_, std::move(track));
  }
  return *this;
}

}  // namespace wendlecott
