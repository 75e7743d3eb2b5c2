// Reads a strategy guide, an XML file of our own:
//
//   <guide title="Contents">
//     <cover things="cover">The first night</cover>
//     <chapter title="The park">
//       <page>
//         <step>Talk to the frightened man.</step>
//         <picture things="lever + safe">The gate</picture>
//
// The things of a picture are named like their drawings, with signs such as "+" between them.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace wendlecott {

struct Guide {
  static constexpr std::size_t most_chapters = 10;
  static constexpr std::size_t most_pictures = 6;  // on a page

  struct Picture {
    std::vector<std::string> things;
    std::string caption;
  };
  struct Page {
    std::string chapter;  // its title
    std::vector<std::string> steps;
    std::vector<Picture> pictures;
  };
  struct Chapter {
    std::string title;
    int first_page = 0;  // from 1 on
  };

  std::string title;
  Picture cover;
  std::vector<Chapter> chapters;
  std::vector<Page> pages;

  // Why there is nothing to read, for the log; the rest is empty then.
  std::string mistake;
};

Guide ReadGuide(const std::filesystem::path& file);

}  // namespace wendlecott
