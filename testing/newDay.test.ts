import { expect, test } from "vitest";
import { DC } from "../client/src/manager/DataCenter";
import { VQGuildEscortMgr } from "../client/src/module/VQGuildEscort/VQGuildEscortMgr";
import { VQReddotManager } from "../client/src/module/VQReddot/VQReddotManager";
import { VQWaBaoHelp } from "../client/src/module/VQWaBao/VQWaBaoHelp";
import { SECONDS_PER_WEEK, weekStart } from "../client/src/utils/calendar";
import { clock } from "../engine";
import { sync } from "../server/player";
import { resetTime } from "../server/resetTime";
import { play, reloadPage } from "./bench";
import { mainScreen, startOnMainScreen } from "./mainScreen";
import { moveClock } from "./server";
import { logIn } from "./startGame";

/** The dog writes his diary, and mates ask for help, while somebody comes in. */
const COMES_WITH_LOGIN = /^dog\.diary$|guildHelp$/;

const known = () => ({
  dots: Array.from(VQReddotManager.ins.nodeDic.values())
    .filter(({ name, childs }) => childs.size === 0 && !COMES_WITH_LOGIN.test(name))
    .flatMap(({ name, count }) => (count > 0 ? `${name} ${count}` : []))
    .sort(),
  currency: { ...DC.selfVo.currency },
  battles: DC.selfVo.vq_exploreChapterData.battleTimes,
  robberies: VQGuildEscortMgr.ins.freeRobNum,
  shelf: [...VQWaBaoHelp.shelf],
});

test("whoever plays on into a new week knows as much as after a login", async () => {
  const { server, player } = await startOnMainScreen({ inGuild: true, cLv: 20, shipGrade: 60 });
  player.data.vq_exploreChapterData.battleTimes = 7;
  sync(player, "vq_exploreChapterData");
  const monday = weekStart(server.now, resetTime()) + SECONDS_PER_WEEK;
  await moveClock(server, monday - 2 - server.now);
  await play(8000, 50);
  const before = known();
  reloadPage(server, clock.now);
  await logIn();
  await mainScreen();
  expect(before).toEqual(known());
});
