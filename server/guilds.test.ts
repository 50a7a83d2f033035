import { expect, test } from "vitest";
import { loadTables } from "../tables";
import { freshStart } from "../testing/bench";
import { setUpPlayer } from "./features/development";
import { foundGuild, joinGuild, mute, mutedUntil, quitGuild } from "./guilds";

loadTables();

test("who is muted stays so when he quits and comes back, and may speak in any other guild", () => {
  const { server } = freshStart({ idleResidents: true });
  const [leader, neighbour, member] = ["阿满", "柳青", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const [own, other] = [foundGuild(leader, "点灯人"), foundGuild(neighbour, "提灯人")];
  const isMutedIn = (guild: typeof own) => {
    joinGuild(member, guild);
    const isMuted = mutedUntil(member) > server.now;
    quitGuild(member);
    return isMuted;
  };
  joinGuild(member, own);
  mute(member, server.now + 7200);
  quitGuild(member);
  expect([own, other, own].map(isMutedIn)).toEqual([true, false, true]);
  server.moveClock(7200);
  expect(isMutedIn(own)).toBe(false);
});
