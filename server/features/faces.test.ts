import { expect, test } from "vitest";
import { until } from "../../testing/bench";
import { ask } from "../../testing/commands";
import { startGame } from "../../testing/startGame";
import { eCmdType, fromJson } from "../../client/message/commands";
import { DogVisitEm } from "../../client/message/enums";
import { GetRankRewardMSG } from "../../client/message/game/RankMsg";
import { cCarryingFightInfo } from "../../client/message/vq/unionPlaces";
import { GSMIns } from "../../client/src/manager/DataCenter";
import { noteVisit } from "./dog/visits";
import { yardOf } from "./guildEscort/cars";

test("whoever is read of goes by the name that he has now", async () => {
  const { network, player, server } = await startGame({ cLv: 13, chapter: 22 });
  const other = server.residents[0];
  noteVisit(player, other, DogVisitEm.Fed);
  const robbery = new cCarryingFightInfo();
  robbery.user.username = player.username;
  robbery.carryUser.username = other.username;
  yardOf(player).logs.push(robbery);
  for (const one of server.everybody) one.data.nickname = `新${one.username}`;

  const visitors = fromJson((await ask(eCmdType.partnerInteractRecord)).value1[1])!;
  const [{ user, carryUser }] = fromJson((await ask(eCmdType.CarryCarGetLog)).value1[1])!;
  const firsts: { username: string; nickname: string }[] = [];
  GSMIns.onRecord(GetRankRewardMSG, firsts, ({ rankRewardArr }) => {
    firsts.push(...rankRewardArr.map((reward) => reward.user.copyOne()));
  });
  network.cut();
  await until(() => firsts.length > 0);
  GSMIns.offAllCaller(firsts);

  const read = [...visitors, user, carryUser, ...firsts];
  expect(read.map(({ nickname }) => nickname)).toEqual(read.map((one) => `新${one.username}`));
});
