import { expect, test } from "vitest";
import { eRankType, RogueTargetKind } from "../../../client/message/enums";
import { VQ_RogueEnter_Msg, VQ_RogueKillMonster_Msg } from "../../../client/message/vq/VQRogueMsg";
import { VQRogueSystemSettingTbl } from "../../../client/src/tbl";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { startGame } from "../../../testing/startGame";
import { rankedScore } from "../rankings";

test("a run that is open over Monday counts for the new week from his next deed on", async () => {
  const { player, server } = await startGame({ cLv: 12 });
  const { startLevel } = VQRogueSystemSettingTbl.getCfg(1)!;
  const floor = () => rankedScore(player, eRankType.rogue);
  expect(server.act(player, VQ_RogueEnter_Msg.with({ chapterId: startLevel }))).toBeUndefined();
  expect(floor()).toBe(startLevel);
  server.moveClock(SECONDS_PER_WEEK);
  expect(floor()).toBe(0);
  const roomIndex = player.data.vq_rogueData.rogueRoom.length - 1;
  const fall = VQ_RogueKillMonster_Msg.with({ type: RogueTargetKind.Boss, roomIndex, pos: 0 });
  expect(server.act(player, fall)).toBeUndefined();
  expect(floor()).toBe(startLevel);
});
