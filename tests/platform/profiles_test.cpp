/*
 * Checks that players and their records survive on disk: through reopening, damage, lost lists, a
 * place that cannot be written and a killed process. Each test has its own folder, and told
 * gathers what the log says, so a test can also ask for silence. Open reads the folder as a newly
 * started game would, Create takes a player through all the steps up to the first save, and Coins
 * loads one back for comparison. The last tests cover the claim on a folder and the settings that
 * share it.
 */
#include "platform/profiles.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <random>

#include "platform/folder.h"
#include "platform/settings.h"

namespace wendlecott {
namespace {

using Names = std::vector<std::string>;

struct ProfilesOnDisk : testing::Test {
  Folder folder;
  // Stands before log, so it is destroyed after it and the sink never writes into a list that is
  // gone.
  std::vector<std::string> told;
  Log log;

  void SetUp() override {
    log.sink = [this](std::string_view line) { told.emplace_back(line); };
  }

  Profiles Open() { return Profiles(log, folder.path); }

  // Creates a player as the game does.
  static void Create(Profiles& profiles, const std::string& name, int coins) {
    // The order matters: the player must exist to become current, and the fresh record becomes
    // that player's with Adopt, which has to come before Save.
    ASSERT_TRUE(profiles.Add(name));
    ASSERT_TRUE(profiles.SetCurrent(name));
    profiles.SetFresh(Value::Record{{"coins", coins}});
    profiles.Adopt();
    ASSERT_TRUE(profiles.Save());
  }
  static int Coins(Profiles& profiles, const std::string& name) {
    // Leaves the asked player as the current one, which later lines must reckon with. A player
    // that is missing or cannot be loaded gives -1, as does a number outside 0 to 1000000.
    return profiles.SetCurrent(name) && profiles.Load() ? profiles.Record()["coins"].Whole(0, 1000000, -1)
                                                        : -1;
  }
};

TEST_F(ProfilesOnDisk, ComeBackInTheirOrder) {
  {
    Profiles profiles = Open();
    EXPECT_EQ(profiles.GetState(), Profiles::State::None);
    EXPECT_FALSE(profiles.Load());
    // A name like a path must not lead out of the folder. The files are numbered and carry the
    // name inside, so any name will do.
    for (const char* name : {"Zoë", "../../Anna", "Ben"}) Create(profiles, name, 1);
    EXPECT_TRUE(profiles.SetCurrent("../../Anna"));
    EXPECT_TRUE(profiles.Save());
  }
  Profiles profiles = Open();
  EXPECT_EQ(profiles.Names(), (Names{"Zoë", "../../Anna", "Ben"}));
  EXPECT_EQ(profiles.Current(), "../../Anna");
  EXPECT_TRUE(profiles.Delete("../../Anna"));
  EXPECT_EQ(profiles.Current(), "Zoë");
  // The deletion is on disk at once, with no Save after it.
  EXPECT_EQ(Open().Names(), (Names{"Zoë", "Ben"}));
  EXPECT_TRUE(told.empty());
}

TEST_F(ProfilesOnDisk, AreSixAtMostAndDifferInMoreThanCase) {
  Profiles profiles = Open();
  for (const char* name : {"Zoë", "Łucja", "Ёж", "d", "e"}) EXPECT_TRUE(profiles.Add(name));
  // Five players are there, so one more would fit: these are refused for being empty or taken and
  // not for want of room. Case is compared beyond the Latin letters too.
  for (const char* name : {"", "ZOË", "łUCJA", "ёЖ", "D", "e"}) EXPECT_FALSE(profiles.Add(name)) << name;
  EXPECT_TRUE(profiles.Add("f"));
  EXPECT_FALSE(profiles.Add("g"));
  EXPECT_TRUE(profiles.Delete("zoË"));
  EXPECT_TRUE(profiles.Add("g"));
}

TEST_F(ProfilesOnDisk, KeepWhatHappenedSinceTheLastSave) {
  Profiles profiles = Open();
  Create(profiles, "Anna", 1);
  Create(profiles, "Ben", 2);
  profiles.Record()["coins"] = 3;
  // Without Adopt a fresh record is not the player's. The save below must write the 3 and not this
  // 0.
  profiles.SetFresh(Value::Record{{"coins", 0}});  // only looked at, as by the menu
  EXPECT_TRUE(profiles.Save());
  EXPECT_EQ(Coins(profiles, "Anna"), 1);
  EXPECT_EQ(Coins(profiles, "Ben"), 3);
  Profiles again = Open();
  EXPECT_EQ(Coins(again, "Ben"), 3);
}

TEST_F(ProfilesOnDisk, AreToldWhenDamagedAndKeptAsideByANewOne) {
  {
    Profiles profiles = Open();
    Create(profiles, "Anna", 1);
    Create(profiles, "Ben", 2);
  }
  // The first 20 characters leave a file that breaks off in the middle, as after a write that was
  // cut short.
  const std::string damaged = folder.Read("profile-1.json").substr(0, 20);
  folder.Write("profile-1.json", damaged);

  Profiles profiles = Open();
  EXPECT_EQ(profiles.Names(), (Names{"Anna", "Ben"}));
  EXPECT_EQ(Coins(profiles, "Ben"), 2);
  EXPECT_TRUE(profiles.SetCurrent("Anna"));
  EXPECT_FALSE(profiles.Load());
  EXPECT_EQ(told.size(), 1);
  // A load that fails leaves the record in memory alone, so it is still Ben's.
  EXPECT_EQ(profiles.Record()["coins"].Number(), 2);
  // Anna is current but the record is Ben's. The save succeeds without writing it over Anna's
  // damaged file.
  EXPECT_TRUE(profiles.Save());
  EXPECT_EQ(folder.Read("profile-1.json"), damaged);

  profiles.SetFresh(Value::Record{{"coins", 5}});
  profiles.Adopt();
  EXPECT_TRUE(profiles.Save());
  // The damaged file is moved aside under a new name before the new one takes its place, so
  // nothing is lost to the player.
  EXPECT_EQ(folder.Read("profile-1.damaged-1.json"), damaged);
  Profiles again = Open();
  EXPECT_EQ(Coins(again, "Anna"), 5);
  EXPECT_EQ(Coins(again, "Ben"), 2);
}

TEST_F(ProfilesOnDisk, AreFoundWithoutTheirList) {
  {
    Profiles profiles = Open();
    Create(profiles, "Anna", 1);
    Create(profiles, "Ben", 2);
  }
  for (const char* list :
       {"", "[]", R"({"profiles": [{"name": "Anna", "number": 99999}]})",
        R"({"profiles": [{"name": "Anna", "number": 1}, {"name": "Carl", "number": 3}]})"}) {
    // The lists are empty, of the wrong kind, with a number that cannot be right, and with a Carl
    // who has no file. Every time the players come from their own files, so Ben is found and Carl
    // is left out.
    folder.Write("profiles.json", list);
    Profiles profiles = Open();
    EXPECT_EQ(profiles.GetState(), Profiles::State::Good);
    EXPECT_EQ(profiles.Names(), (Names{"Anna", "Ben"})) << list;
    EXPECT_EQ(Coins(profiles, "Ben"), 2);
  }
  std::filesystem::remove(folder.path / "profiles.json");
  EXPECT_EQ(Open().Names(), (Names{"Anna", "Ben"}));
}

TEST_F(ProfilesOnDisk, StartAnewWhenNothingCanBeRead) {
  folder.Write("profiles.json", "{");
  folder.Write("profile-1.json", "{");
  Profiles profiles = Open();
  EXPECT_EQ(profiles.GetState(), Profiles::State::Damaged);
  EXPECT_EQ(profiles.Current(), "");
  Create(profiles, "Anna", 1);
  EXPECT_EQ(profiles.GetState(), Profiles::State::Good);
  // Anna gets another number, so the file that could not be read stays as it is, and the damaged
  // list is set aside.
  EXPECT_EQ(folder.Read("profile-1.json"), "{");
  EXPECT_EQ(folder.Read("profiles.damaged-1.json"), "{");
}

TEST_F(ProfilesOnDisk, AreReadFromFilesThatTheGameCanHaveWritten) {
  folder.Write("profile-1.json", R"({"name": "Anna", "record": {}})");
  // Opening a pipe for reading waits for a writer, and none will come, so the kind of file must be
  // looked at before it is opened.
  ASSERT_EQ(mkfifo((folder.path / "profile-2.json").c_str(), 0600), 0);  // would never end
  folder.Write("profile-3.json", R"({"name": "Ben", "record": {}})");
  // The file grows to a gigabyte that takes hardly any room on disk. It begins with a good record,
  // so it is the size that must rule it out.
  std::filesystem::resize_file(folder.path / "profile-3.json", 1 << 30);
  EXPECT_EQ(Open().Names(), Names{"Anna"});
}

TEST_F(ProfilesOnDisk, BelongToOneProgramAtATime) {
  const auto data = folder.path / "new" / "data";
  {
    const FolderClaim first(data);
    EXPECT_TRUE(first.IsGranted());
    // The claim holds against a second one even inside the same program. The folder above is
    // another folder and can be claimed meanwhile.
    EXPECT_FALSE(FolderClaim(data).IsGranted());
    EXPECT_TRUE(FolderClaim(folder.path).IsGranted());
  }
  // The first claim ended with its block, and the folder is free again.
  EXPECT_TRUE(FolderClaim(data).IsGranted());
  folder.Write("file", "");
  EXPECT_TRUE(FolderClaim(folder.path / "file/data").IsGranted()) << "nobody can save there anyway";
}

TEST_F(ProfilesOnDisk, PlayOnWhereNothingCanBeWritten) {
  folder.Write("file", "");
  for (const auto& place : {folder.path / "file/data", std::filesystem::path()}) {
    Profiles profiles(log, place);
    for (const char* name : {"Anna", "Ben"}) {
      EXPECT_TRUE(profiles.Add(name));
      EXPECT_TRUE(profiles.SetCurrent(name));
      profiles.SetFresh(Value::Record{{"coins", 1}});
      profiles.Adopt();
      // With no folder at all there is nothing to write and Save counts as done. Below a plain
      // file it fails, but the players live on in memory.
      EXPECT_EQ(profiles.Save(), place.empty());
    }
    EXPECT_EQ(Coins(profiles, "Anna"), 1);
    profiles.Record()["coins"] = 2;
    EXPECT_EQ(Coins(profiles, "Ben"), 1);
    // The 2 was never saved. Changing to Ben and back must not lose it.
    EXPECT_EQ(Coins(profiles, "Anna"), 2);
  }
  // Two saves failed in one place, and that is told once. The empty path is not told at all.
  EXPECT_EQ(told.size(), 1);
}

// The program saves two players in turn until it is killed: at a random moment, or in the midst of a file,
// where it reaches the size that a file may have.
TEST_F(ProfilesOnDisk, AreWholeAfterAKillAtAnyMoment) {
  {
    Profiles profiles = Open();
    Create(profiles, "Anna", 0);
    Create(profiles, "Ben", 0);
  }
  // Shared memory, because after a fork an ordinary variable would be a copy and the parent would
  // not see how far the child got.
  void* memory =
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  ASSERT_NE(memory, MAP_FAILED);
  auto& saved = *new (memory) std::atomic<int>(0);
  std::mt19937 random(1);

  for (int round = 0; round < 30; ++round) {
    const int before = saved;
    const bool amid_file = round % 2;
    // The long text alone has 50000 characters and the limit is below that, so in the odd rounds
    // the system kills the child within a file, before any save is complete.
    const rlimit size = {random() % 50'000, RLIM_INFINITY};
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
      Profiles profiles = Open();
      if (amid_file) setrlimit(RLIMIT_FSIZE, &size);
      for (int coins = before + 1;; ++coins) {
        // Leaves at once, without destructors: an ordinary return would run the fixture's end in
        // the child and remove the folder that the parent still needs.
        if (!profiles.SetCurrent(coins % 2 ? "Anna" : "Ben") || !profiles.Load()) _exit(1);
        profiles.Record()["coins"] = coins;
        profiles.Record()["long"] = std::string(50'000, 'x');
        // Repeats the number under a name that sorts behind the long text. If the two differ after
        // a kill, the file is a mixture of two saves.
        profiles.Record()["zz_last"] = coins;
        if (!profiles.Save()) _exit(1);
        // Noted after the save, so a kill between the two leaves this one behind the disk, and
        // never ahead of it.
        saved = coins;
      }
    }
    int status = 0;
    bool ended = false;
    if (!amid_file) {
      // Waits for the first save of this round, then up to 5 milliseconds more, so the kill falls
      // somewhere in the saves that follow. A child that ends early stops the waiting.
      for (; saved == before && !ended; usleep(100)) ended = waitpid(child, &status, WNOHANG) == child;
      usleep(static_cast<unsigned>(random() % 5'000));
      // Once waitpid has reported the child its number may belong to another process, so there
      // must be no kill then.
      if (!ended) kill(child, SIGKILL);
    }
    if (!ended) waitpid(child, &status, 0);
    // The child has to die by a signal. One that left with _exit(1) could not load or save, which
    // would be a failure of its own.
    ASSERT_TRUE(WIFSIGNALED(status)) << "the game ended by itself";

    const int last = saved;
    Profiles profiles = Open();
    int newest = 0;
    for (const char* name : {"Anna", "Ben"}) {
      const int coins = Coins(profiles, name);
      ASSERT_GE(coins, 0) << name << " is damaged";
      newest = std::max(newest, coins);
      EXPECT_EQ(profiles.Record()["coins"].Number(), profiles.Record()["zz_last"].Number());
    }
    // Whole files are not enough: the newest must be the last save that was noted, or the one
    // after it if the kill came before the note.
    EXPECT_TRUE(newest == last || newest == last + 1) << newest << " after " << last;
    // The next round counts on from what is on disk, so the numbers keep rising and the two
    // players keep taking turns.
    saved = newest;
  }
  EXPECT_TRUE(told.empty());
  munmap(memory, sizeof(std::atomic<int>));
}

TEST_F(ProfilesOnDisk, AreJoinedByTheSettings) {
  folder.Write("settings.json", "{\"language\": \"de\"}");
  Settings settings(log, folder.path);
  settings.Set("music", 0.25);
  EXPECT_TRUE(settings.Save());
  const Settings again(log, folder.path);
  EXPECT_EQ(again["music"].Number(), 0.25);
  // Saving one changed setting must leave the others in the file as they were.
  EXPECT_EQ(again["language"].Text(), "de");
}

}  // namespace
}  // namespace wendlecott
