/*
 * Plays the guild trial's two-player rooms through server commands, with combat reduced to the end
 * code that each side reports. The first test repeats create, invite, accept, fight and end, and
 * compares the host's level with the helper's assist count after each round. The second carries a
 * standing room over to a successor server and watches when tidying removes it.
 */
import { expect, test } from "vitest";
import { eCmdType, fromJson } from "../../../client/message/commands";
import { eTeamtype, FightEndCode } from "../../../client/message/enums";
import { secondsUntilVault } from "../../../client/src/module/VQQinLing/rules";
import { freshStart } from "../../../testing/bench";
import { connectRival, type Rival } from "../../../testing/commands";
import { successorOf } from "../../../testing/server";
import { foundGuild, joinGuild } from "../../guilds";
import { openFight } from "../fights";
import { recordOf } from "./record";
import { findRoom } from "./rooms";

const { qinlingTrial } = eTeamtype;

test("a host who flees from his boss gets no further, and his helper is thanked for the room once", () => {
  const { server } = freshStart();
  const [host, helper] = ["石敢", "柳青"].map((account) =>
    connectRival(server, { account, cLv: 14, shipGrade: 60 }),
  );
  joinGuild(helper.player, foundGuild(host.player, "点灯人"));
  for (const { player } of [host, helper])
    Object.assign(player.data.propFight, { ATK: 9e6, HP: 9e8 });
  server.moveClock(secondsUntilVault(server.openedAt, server.now) + 1);

  const end = ({ player }: Rival, code: FightEndCode) => {
    const { row } = openFight(player, qinlingTrial)!;
    expect(server.act(player, eCmdType.teamFightEnd, [qinlingTrial, row, code])).toBeUndefined();
  };
  const fight = (hostsEnd: FightEndCode) => {
    const [, team] = host.ask(eCmdType.qinlingTrialCreateTeam, [0]).value1;
    const { teamGuid } = fromJson(team);
    host.ask(eCmdType.qinlingTrialInvite, [], [helper.player.username]);
    helper.ask(eCmdType.qinlingTrialAcceptInvite, [1], [teamGuid]);
    server.act(host.player, eCmdType.qinlingTrialFight, [1], [teamGuid]);
    // The host ends first. After a Cancel the room still stands, the helper's win then drops him
    // from it, and the next qinlingTrialCreateTeam answers with that same room because the host's
    // level has not moved.
    end(host, hostsEnd);
    end(helper, FightEndCode.Normal);
    server.moveClock(60); // he can be asked again
    return [recordOf(host.player).level, recordOf(helper.player).assistCount];
  };
  // Both runs are on level 0: the first logs the help and scores 1, the second finds that log
  // entry for the same host and level and adds nothing.
  expect([fight(FightEndCode.Cancel), fight(FightEndCode.Cancel)]).toEqual([
    [0, 1],
    [0, 1],
  ]);
  expect(fight(FightEndCode.Normal)).toEqual([1, 1]);
});

test("a host whose room stands as the server stops has a minute to come back to it", () => {
  const { server } = freshStart({ idleResidents: true });
  const host = connectRival(server, { account: "石敢", cLv: 14, shipGrade: 60 });
  foundGuild(host.player, "点灯人");
  server.moveClock(secondsUntilVault(server.openedAt, server.now) + 1);
  const room = fromJson(host.ask(eCmdType.qinlingTrialCreateTeam, [0]).value1[1]);
  server.moveClock(290); // the rooms are tidied every 300 seconds
  const next = successorOf(server);
  const isOpen = (seconds: number) => {
    next.moveClock(seconds);
    return findRoom(next, room.teamGuid) !== undefined;
  };
  // The calls add up: 15 seconds after the successor's start the host is still under the 60
  // allowed, 315 seconds after it a tidying has found him away too long.
  expect([isOpen(15), isOpen(300)]).toEqual([true, false]);
});
