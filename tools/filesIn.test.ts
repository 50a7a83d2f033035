/*
 * Lays out a small folder on the disk and checks which paths the listing gives, and in what order.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, win32 } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { filesIn, slashed } from "./filesIn";

test("paths are the same on every system, and what a Mac leaves in a folder is not told", () => {
  const folder = mkdtempSync(join(tmpdir(), "files 探宝-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  mkdirSync(join(folder, "maps", ".hidden"), { recursive: true });
  for (const file of [
    "maps/b.json",
    "maps/Z.json",
    ".DS_Store",
    "maps/.DS_Store",
    "maps/.hidden/c",
  ])
    writeFileSync(join(folder, file), "");
  // Capitals sort before small letters, so `Z` precedes `b`.
  expect(filesIn(folder)).toEqual(["maps", "maps/Z.json", "maps/b.json"]);
  // `win32.join` puts in a backslash on every system, so this tests something everywhere.
  expect(slashed(win32.join("maps", "b.json"))).toBe("maps/b.json");
});
