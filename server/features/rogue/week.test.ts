/*
 * Plays the labyrinth through the same messages that a client sends and checks what the server
 * makes of them. The first test moves the clock a week on within one open run and watches the
 * ranked floor; the second goes down all floors and compares chests with the shared rules. Both
 * rely on `server.act` giving undefined when a message is accepted.
 */
import { expect, test } from "vitest";
import { eRankType, RogueTargetKind } from "../../../client/message/enums";
import { stockOf } from "../../../client/message/applyInventory";
import {
  VQ_RogueEnter_Msg,
  VQ_RogueKillMonster_Msg,
  VQ_RogueNext_Msg,
} from "../../../client/message/vq/VQRogueMsg";
import { chestAt } from "../../../client/src/module/VQRogue/rules";
import { VQRogueRoomRecordTbl, VQRogueSystemSettingTbl } from "../../../client/src/tbl";
import { SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { startGame } from "../../../testing/startGame";
import { rankedScore } from "../rankings";

test("a run that is open over Monday counts for the new week from his next deed on", async () => {
  const { player, server } = await startGame({ cLv: 12 });
  const { startLevel } = VQRogueSystemSettingTbl.getCfg(1)!;
  const floor = () => rankedScore(player, eRankType.rogue);
  expect(server.act(player, VQ_RogueEnter_Msg.with({ chapterId: startLevel }))).toBeUndefined();
  expect(floor()).toBe(startLevel);
  server.moveClock(SECONDS_PER_WEEK);
  // The weekly settlement has set the depth to 0, yet the run itself is still open.
  expect(floor()).toBe(0);
  // The boss is accepted only in the last room.
  const roomIndex = player.data.vq_rogueData.rogueRoom.length - 1;
  const fall = VQ_RogueKillMonster_Msg.with({ type: RogueTargetKind.Boss, roomIndex, pos: 0 });
  expect(server.act(player, fall)).toBeUndefined();
  // No new entry was needed: the kill alone brings the floor of the open run back into the
  // ranking.
  expect(floor()).toBe(startLevel);
});

test("each chest of the labyrinth holds what chests of its look hold, and the later floors have finer ones", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满", cLv: 12 });
  const data = player.data.vq_rogueData;
  const deal = (type: RogueTargetKind, roomIndex: number) =>
    server.act(player, VQ_RogueKillMonster_Msg.with({ type, roomIndex, pos: 0 }));
  server.act(player, VQ_RogueEnter_Msg.with({ chapterId: 1 }));
  // Collects the ids of the chests met on the way, for the check at the end.
  const looks = new Set<number>();
  do {
    const at = data.rogueRoom.findIndex(
      ({ roomId }) => VQRogueRoomRecordTbl.getCfg(roomId)?.altarPoint,
    );
    // `findIndex` gives -1 on a floor without such a room; that floor is then passed with only its
    // boss beaten.
    const chest = at < 0 ? undefined : chestAt(data, at, 0)!;
    if (chest) {
      const [[coin, count]] = chest.loot;
      const before = stockOf(player.data, coin);
      deal(RogueTargetKind.Chest, at);
      // The count matches exactly because no blessing is taken in this run, so luck stays 0.
      expect(stockOf(player.data, coin) - before).toBe(count);
      looks.add(chest.id);
    }
    // Without this the next floor is refused, and the loop would end early. On the last floor that
    // refusal is what ends it.
    deal(RogueTargetKind.Boss, data.rogueRoom.length - 1);
  } while (server.act(player, new VQ_RogueNext_Msg()) === undefined);
  // Had no chest been found, `Math.max` of nothing would be -Infinity and the test would fail too.
  expect(Math.max(...looks)).toBeGreaterThan(3);
});
