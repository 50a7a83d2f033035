import { expect, test } from "vitest";
import { eCmdType, toJson } from "../../../client/message/commands";
import { FriendBondState } from "../../../client/message/enums";
import type { OneMailData } from "../../../client/message/game/MailMsg";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { stockOf } from "../../../client/message/applyInventory";
import { setUpPlayer } from "../development";
import { foundGuild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { befriend, tieOf } from "./ties";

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
});

test("nothing is taken for a friend whose role has been deleted", () => {
  const { server } = freshStart();
  const [player, friend] = ["阿满", "石敢"].map((account) =>
    setUpPlayer(server, { account, ...GROWN, stock: { [TEA]: 3 } }),
  );
  befriend(player, friend);
  const give = () => server.act(player, eCmdType.sendFlower, [2, 1], [friend.username]);
  expect([give(), stockOf(player.data, TEA)]).toEqual([undefined, 2]);
  server.release(friend);
  expect([give(), stockOf(player.data, TEA)]).toEqual(["3012", 2]);
});
