/*
 * A guide is read whole or refused whole: ReadGuide walks the chapters and pages, and FindMistake
 * then checks the limits. Missing elements and attributes aren't errors for pugixml and become
 * empty texts.
 */
#include "platform/guide_file.h"

#include <pugixml.hpp>
#include <sstream>

namespace wendlecott {

namespace {

// Splits at any white space, so "lever + safe" gives three words, the sign among them.
std::vector<std::string> Words(const char* text) {
  std::istringstream in(text);
  std::vector<std::string> words;
  for (std::string word; in >> word;) words.push_back(word);
  return words;
}

// In the file a text may run over several lines.
std::string TextOf(pugi::xml_node node) {
  std::string text;
  // Line breaks and indentation shrink to one space between words, with none at the ends.
  for (const std::string& word : Words(node.text().get())) text += (text.empty() ? "" : " ") + word;
  return text;
}

Guide::Picture ReadPicture(pugi::xml_node node) {
  return {Words(node.attribute("things").value()), TextOf(node)};
}

Guide::Page ReadPage(pugi::xml_node node, const std::string& chapter) {
  Guide::Page page{.chapter = chapter, .steps = {}, .pictures = {}};
  for (const pugi::xml_node step : node.children("step")) page.steps.push_back(TextOf(step));
  for (const pugi::xml_node picture : node.children("picture")) page.pictures.push_back(ReadPicture(picture));
  return page;
}

// Gives the reason, or an empty text when all is well. The messages spell out the limits, so they
// must change with the constants of Guide.
std::string FindMistake(const Guide& guide) {
  if (guide.pages.empty()) return "it has no pages";
  if (guide.chapters.size() > Guide::most_chapters) return "it has more than ten chapters";
  for (const Guide::Page& page : guide.pages) {
    if (page.pictures.size() > Guide::most_pictures) {
      return "a page of \"" + page.chapter + "\" has more than six pictures";
    }
  }
  return {};
}

}  // namespace

Guide ReadGuide(const std::filesystem::path& file) {
  const auto refuse = [&file](const std::string& why) {
    // A fresh guide, so that nothing read before the mistake gets out.
    Guide nothing;
    nothing.mistake = "The guide " + file.string() + " can't be read: " + why;
    return nothing;
  };
  pugi::xml_document document;
  if (const auto result = document.load_file(file.c_str()); !result) return refuse(result.description());

  const pugi::xml_node root = document.child("guide");
  Guide guide;
  guide.title = root.attribute("title").value();
  guide.cover = ReadPicture(root.child("cover"));
  for (const pugi::xml_node chapter : root.children("chapter")) {
    const std::string title = chapter.attribute("title").value();
    // Counted before the chapter's own pages are added: after three pages the next chapter begins
    // on page 4.
    guide.chapters.push_back({title, static_cast<int>(guide.pages.size()) + 1});
    for (const pugi::xml_node page : chapter.children("page")) guide.pages.push_back(ReadPage(page, title));
  }
  const std::string mistake = FindMistake(guide);
  return mistake.empty() ? guide : refuse(mistake);
}

}  // namespace wendlecott
