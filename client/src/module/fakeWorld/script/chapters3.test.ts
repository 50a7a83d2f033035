/*
 * Brings the game to its main screen, then walks one share of the chapters.
 */
import { test } from "vitest";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { walkChapters } from "../../../../../testing/walkChapters";

/**
 * Fifteen minutes, because vitest's default limit of seconds would fail the walk.
 */
const LONG_MS = 900_000;

test(
  "chapters are walked from their first point to their square, part 3 of 3",
  async () => {
    await walkChapters(await startOnMainScreen({ shipGrade: 90, cLv: 30, chapter: 58 }), 2);
  },
  LONG_MS,
);
