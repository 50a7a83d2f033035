import { expect, test } from "vitest";
import { expectSameStock } from "../../../../testing/commands";
import { clearDots } from "../../../../testing/dots";
import { followGuide } from "../../../../testing/guided";
import { startGame } from "../../../../testing/startGame";
import type { Player } from "../../../../server/Player";
import { grant, newEquip, newPet, refreshPower } from "../../../../server/player";
import { setCustomData } from "../../../../server/player/customData";
import { standInLine } from "../../../../server/player/pets";
import { giveMainTask } from "../../../../server/player/tasks";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DeputyPos } from "../../../message/game/UserDeputyData";
import { furthestExploreEvent } from "../../tbl";

const PIECE = 401_020;
const FOX = 10301;
const TASK = 1013;
const STEPS_DONE = 80;

/** As the first chapter leaves who follows the guide, the offers and the task line. */
function equip(player: Player): void {
  const { data } = player;
  for (const slot of data.equipData.equipPosArr)
    slot.equArr = [newEquip(player, PIECE + slot.idx * 100)];
  standInLine(player, [DeputyPos.with({ idx: 2, deputy: newPet(player, FOX, 4) })]);
  grant(player, [
    ["MONEY", 8000],
    [401, 30],
    [501, 150],
  ]);
  giveMainTask(player, TASK);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, STEPS_DONE);
  refreshPower(player);
}

test("guide, task line and dots lead from the camp past the second boss, by taps alone", async () => {
  const { player } = await startGame({
    player: "created",
    guided: true,
    shipGrade: 6,
    chapter: 4,
    prepare: equip,
  });
  const pointed = await followGuide(() => furthestExploreEvent(player.data) >= 5001);
  expect(pointed).toEqual(expect.arrayContaining([15, 88, 25, 28, 31]));
  expect(player.data.deputyData.deputyPosArr.length).toBeGreaterThan(1);
  expect(player.data.newTask.curId).toBeGreaterThan(1020);
  expect(await clearDots()).toEqual([]);
  expectSameStock(player);
}, 1_200_000);
