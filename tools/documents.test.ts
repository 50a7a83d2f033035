/*
 * Holds the project's written pages to what is on disk. One test follows the links of the Markdown
 * pages, the other compares the feature table with the folders of both sides. Both use paths
 * relative to the working directory, so they have to run from the project's root.
 */
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { expect, test } from "vitest";
import { filesIn } from "./filesIn";

test("every link of the project's pages leads somewhere", () => {
  const pages = readdirSync(".")
    .filter((entry) => !/^(\.git|node_modules|out|dist|saves)$/.test(entry))
    .flatMap((entry) =>
      entry.includes(".")
        ? entry
        : readdirSync(entry, { recursive: true, encoding: "utf8" }).map((file) =>
            join(entry, file),
          ),
    )
    .filter((file) => file.endsWith(".md"));
  // A link is looked up without its anchor: `](a.md#top)` asks for `a.md`, and `](#top)` does not
  // match at all.
  const dead = pages.flatMap((page) =>
    [...readFileSync(page, "utf8").matchAll(/\]\(([^)\s#]+)[^)]*\)|src="([^"]+)"/g)]
      .map(([, link, picture]) => link ?? picture)
      .filter((link) => !/^https?:/.test(link) && !existsSync(join(dirname(page), link)))
      .map((link) => `${page}: ${link}`),
  );
  expect(dead).toEqual([]);
});

test("the table of ARCHITECTURE.md tells where each feature lives, on both sides", () => {
  const table = readFileSync("ARCHITECTURE.md", "utf8").match(/^\| Feature[^]*?\n\n/m)![0];
  // Each row begins with a bar, so index 0 is empty, 1 the feature, 2 and 3 the two sides.
  const cells = table.split("\n").map((line) => line.split("|"));
  const named = [2, 3].map((column) =>
    cells.flatMap((row) => row[column]?.match(/(?<![\w/(])[\w-]+(?=\]|,| )/g) ?? []),
  );
  const folders = readdirSync("client/src/module", { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map(({ name }) => name);
  const features = filesIn("server/features")
    .filter((name) => !/\/|\.test\.ts$|^index\.ts$/.test(name))
    .map((name) => name.replace(".ts", ""));
  expect(folders.filter((name) => !named[0].includes(name))).toEqual([]);
  expect(features.filter((name) => !named[1].includes(name))).toEqual([]);
});
