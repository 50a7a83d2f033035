import "./navigator";
import { beforeEach } from "vitest";
import { game } from "../client/src/game";
import { importsSettled } from "./imports";

// What a test has put in a manager's place goes with the test. New entries stay: they are those of
// modules that have loaded, unless `pretend` has made them.
beforeEach(() => {
  const entries = Object.entries(game).filter(([, entry]) => entry !== undefined);
  return () => void Object.assign(game, Object.fromEntries(entries));
});

beforeEach(importsSettled);
