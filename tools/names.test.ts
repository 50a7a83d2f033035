/*
 * Gathers the paths of the source folders and fails on two that differ only in capitals.
 */
import { expect, test } from "vitest";
import { filesIn } from "./filesIn";

test("no file is named like a folder or file beside it but for its capitals: Macs and Windows would import either", () => {
  const rooms = ["art", "client", "engine", "maps", "server", "tables", "testing", "tools"];
  const paths = rooms.flatMap((room) => filesIn(room).map((path) => `${room}/${path}`));
  const names = new Set(paths.map((path) => path.replace(/\.ts$/, "")));
  const met = new Map<string, string>();
  // After `tools/Map`, `tools/map` finds it under the same lower-case key and is listed.
  const twins = [...names].filter((name) => {
    const other = met.get(name.toLowerCase());
    met.set(name.toLowerCase(), name);
    return other;
  });
  expect(twins).toEqual([]);
});
