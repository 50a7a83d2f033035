/*
 * Logs a player in twelve times over some days and searches all that the server sends for moments
 * shared by several residents. Each message is turned into plain content, which is walked through
 * down to its numbers; those that look like a time are noted with the resident to whom they
 * belong. Where four or more share one moment in the same kind of field, that field is reported.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../client/message/commands";
import { type changeG2C, readRecordText } from "../../client/message/envelope";
import { classOfId } from "../../client/message/messageBase";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../client/src/utils/calendar";
import { loadTables } from "../../tables";
import { freshStart } from "../../testing/bench";
import { stateAtLogin } from "../../testing/server";
import { setUpPlayer } from "../features/development";

loadTables();

/** Such a crowd is no chance. */
const CROWD = 4;
/** No screen shows when somebody joined, and who leaves does so at some ten minutes. */
const NO_DEEDS = ["unionMembers.joinTime", "unionMembers.offTime"];

/**
 * Messages of the old kind carry the id of their class and one text, from which a record is
 * filled; an unknown class or an unreadable text gives nothing. In the others, only texts that
 * begin like a JSON list or object are parsed.
 */
function contentsOf({ mType, value1, value2 }: changeG2C): [name: string, content: unknown][] {
  if (mType !== eCmdType.oldMsg)
    return value1
      .filter((text) => /^[[{]/.test(text))
      .map((text) => [eCmdType[mType], JSON.parse(text)]);
  const kind = classOfId(Number(value2[0]));
  const record = kind && new kind();
  return record && readRecordText(record, value1[0]) ? [[kind.name, record]] : [];
}

test("whoever looks in finds no crowd that has done a thing in the same second", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", inGuild: true });
  const crowds = new Set<string>();
  for (let visit = 0; visit < 12; visit++) {
    const state = stateAtLogin(player);
    // By what it is and when it was: who did it.
    const doers = new Map<string, Set<string>>();
    // The doer is handed down: numbers deep inside a record belong to the nearest player named
    // above them.
    const look = (value: unknown, path: string, doer: string): void => {
      if (typeof value === "number") {
        // Times are told from levels and amounts by size alone: whatever lies within a week of
        // now, before or after, is taken for one.
        const isTime = Math.abs(value - server.now) < 7 * SECONDS_PER_DAY;
        if (!isTime || !server.findPlayer(doer)?.isResident) return;
        const deed = `${path} ${value}`;
        doers.set(deed, (doers.get(deed) ?? new Set()).add(doer));
      } else if (value && typeof value === "object") {
        const { username = doer } = value as { username?: string };
        // List positions and other keys without a leading letter are left out of the path, so
        // entries of one list share it and can form a crowd. A key that is itself a player's name
        // or id, as far as the server finds him by it, makes him the doer.
        for (const [key, part] of Object.entries(value))
          look(
            part,
            /^[a-z_]/i.test(key) ? `${path}.${key}` : path,
            server.findPlayer(key) ? key : username,
          );
      }
    };
    for (const message of state)
      for (const [name, content] of contentsOf(message)) look(content, name, "");
    for (const [deed, { size }] of doers) {
      const [what] = deed.split(" ");
      if (size >= CROWD && !NO_DEEDS.includes(what)) crowds.add(what);
    }
    player.connection?.close();
    // Steps of seven hours bring the twelve visits to twelve different hours of the day: 0, 7, 14,
    // 21, 4, 11 and so on.
    server.moveClock(7 * SECONDS_PER_HOUR);
  }
  expect([...crowds]).toEqual([]);
});
