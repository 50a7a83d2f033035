import { expect, test, vi } from "vitest";
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumChatType, eRankType, FriendBondState } from "../../../client/message/enums";
import { ChatC2GS } from "../../../client/message/game/ChatMsg";
import type { OneMailData } from "../../../client/message/game/MailMsg";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { stateAtLogin } from "../../../testing/server";
import { stockOf } from "../../../client/message/applyInventory";
import { setUpPlayer } from "../development";
import { foundGuild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { placeIn } from "../rankings/board";
import { isOnline } from "./presence";
import { befriend, circleOf, tieOf } from "./ties";

loadTables();

const GROWN = { sample: "seasoned", cLv: 13, chapter: 22 } as const;
const TEA = 751;
const titlesOf = (player: Player) =>
  player.states
    .get("mails", () => ({ mails: [] as OneMailData[] }), player)
    .mails.map((one) => one.title);

test("whoever is away reads what a guild or a friend has answered him", () => {
  const { server } = freshStart();
  const [leader, asker, other] = ["石敢", "阿满", "小鱼"].map((account) =>
    setUpPlayer(server, { account, ...GROWN }),
  );
  const guild = foundGuild(leader, "灯", { needReview: true });
  for (const one of [asker, other]) server.act(one, eCmdType.unionJoin, [], [toJson([guild.id])]);
  server.act(asker, eCmdType.applyFriend, [], [leader.username]);
  server.act(leader, eCmdType.applyFriendAgree, [1], [asker.username]);
  server.act(leader, eCmdType.unionAgree, [1], [toJson([asker.username])]);
  server.act(leader, eCmdType.unionAgree, [0], [toJson([other.username])]);
  const ties = [tieOf(asker, leader)!, tieOf(leader, asker)!];
  for (const tie of ties) tie.degree = 100;
  server.act(asker, eCmdType.friendBind, [1], [leader.username]);
  server.act(leader, eCmdType.friendBind, [1], [asker.username]);
  expect([guildOf(asker), ties[0].bond]).toEqual([guild, FriendBondState.Bonded]);
  expect([asker, other].map(titlesOf)).toEqual([
    ["结缔成了", "探宝团收下你了", "多了一位好友"],
    ["申请有回信了"],
  ]);
  // Nor is he held by a bond that he cannot answer for.
  server.act(leader, eCmdType.friendBind, [2], [asker.username]);
  server.moveClock(SECONDS_PER_DAY);
  stateAtLogin(leader);
  expect([ties[0].bond, titlesOf(asker)]).toEqual([
    FriendBondState.None,
    expect.arrayContaining(["结缔的绳子解了"]),
  ]);
});

test("a player's friends hear within a minute that a resident comes or goes", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满", ...GROWN });
  const friend = server.residents[0];
  befriend(player, friend);
  const told = vi.spyOn(player, "push");
  const news = () => told.mock.calls.filter(([command]) => command === eCmdType.friendOnline);
  server.moveClock(60);
  const before = isOnline(friend);
  for (const state of [!before, before]) {
    while (isOnline(friend) !== state) server.moveClock(60);
    server.moveClock(60);
    expect(news().at(-1)?.[1]).toEqual({ numbers: [Number(state)], texts: [friend.username] });
  }
  expect(news()).toHaveLength(2);
});

test("a resident whom the player has refused does not ask again", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  stateAtLogin(player);
  const asked: string[] = [];
  for (let time = 0; time < 48; time++) {
    server.moveClock(1200);
    for (const name of circleOf(player).applicants) {
      asked.push(name);
      server.act(player, eCmdType.applyFriendAgree, [2], [name]);
    }
  }
  expect(asked.length).toBeGreaterThan(5);
  expect(new Set(asked).size).toBe(asked.length);
});

test("a deleted role is in no ranking, and nothing is taken or agreed to for it", () => {
  const { server } = freshStart();
  const [player, friend, asker] = ["阿满", "石敢", "小鱼"].map((account) =>
    setUpPlayer(server, { account, ...GROWN, stock: { [TEA]: 3 } }),
  );
  befriend(player, friend);
  server.act(asker, eCmdType.applyFriend, [], [player.username]);
  const letter = ChatC2GS.with({
    type: enumChatType.privateChat,
    username: friend.username,
    msg: "在吗",
  });
  const tries = () => [
    server.act(player, eCmdType.sendFlower, [2, 1], [friend.username]),
    server.act(player, letter),
  ];
  expect([...tries(), stockOf(player.data, TEA)]).toEqual([undefined, undefined, 2]);
  friend.data.combatPower = player.data.combatPower + 1;
  const place = placeIn(player, eRankType.power);
  for (const one of [friend, asker]) server.release(one);
  expect([...tries(), stockOf(player.data, TEA)]).toEqual(["3012", "3012", 2]);
  expect(server.act(player, eCmdType.applyFriendAgree, [1], [asker.username])).toBe("3012");
  expect(placeIn(player, eRankType.power)).toBeLessThan(place);
});
