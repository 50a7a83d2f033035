/*
 * Plays one long run by taps, from just after the second boss to the third, the fourth title and
 * the big world. equip shapes the server's player before the start; two listeners then note which
 * functions open and which windows are used while followGuide taps its way on. At the end the
 * fingers, the order of the openings and the agreement between client and server are checked.
 */
import { expect, test } from "vitest";
import { expectSameStock } from "../../../../testing/commands";
import { clearDots } from "../../../../testing/dots";
import { followGuide } from "../../../../testing/guided";
import { startGame } from "../../../../testing/startGame";
import type { Player } from "../../../../server/Player";
import { grant, newEquip, newPet, refreshPower } from "../../../../server/players";
import { setCustomData } from "../../../../server/players/customData";
import { standInLine } from "../../../../server/players/pets";
import { giveMainTask } from "../../../../server/players/tasks";
import { CustomIndexEm, CustomKey, FunctionOpenType } from "../../../message/enums";
import { DeputyPos } from "../../../message/game/UserDeputyData";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";

const PIECE = 401_020;
const [REFINED, GROWN] = [9, 9];
/** The fox, the yellow dog and the clay general. */
const PETS = [10301, 10102, 20301];
const TASK = 1027;
const STEPS_DONE = 180;
/** The buildings that he has seen rise in the camp. Two more are about to, one after the other. */
const { heiShiShop, FindPet, HangUpExp } = FunctionOpenType;
/**
 * Stored as already seen, so that the camp does not count these three among the buildings still to
 * rise.
 */
const BUILT = [heiShiShop, FindPet, HangUpExp];
const [TO_THE_CAMP, CAVE, FIRE, FRIEND] = [32, 33, 34, 35];

/** As the second boss leaves who has taken what was offered. */
function equip(player: Player): void {
  const { data } = player;
  for (const slot of data.equipData.equipPosArr) {
    slot.equArr = [newEquip(player, PIECE + slot.idx * 100)];
    slot.level = REFINED;
  }
  // The places are numbered from 2: the three pets stand at 2, 3 and 4.
  standInLine(
    player,
    PETS.map((id, at) => DeputyPos.with({ idx: at + 2, deputy: newPet(player, id, GROWN) })),
  );
  grant(player, [
    ["GOLD", 500],
    ["MONEY", 10_000],
    [401, 70],
    [501, 180],
  ]);
  giveMainTask(player, TASK);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, STEPS_DONE);
  const { VQMainCampsiteGuild: index } = CustomIndexEm;
  setCustomData(player, index, CustomKey.VQMainCampsiteGuild, BUILT);
  refreshPower(player);
}

/**
 * Twenty minutes, as the test's own time limit.
 */
const patience = { timeout: 1_200_000 };

test(
  "from the second boss taps lead to the third, to the fourth title and into the big world",
  patience,
  async () => {
    const { player } = await startGame({
      player: "created",
      guided: true,
      shipGrade: 9,
      cLv: 2,
      chapter: 6,
      prepare: equip,
    });
    const opened: string[] = [];
    const visited = new Set<string>();
    E.ins.on(EventName.FUNCTION_OPEN, null, (id) => {
      const row = VQFunctionOpenTbl.getCfg(id ?? 0);
      // Functions whose row has no switch set are left out, and so is an event whose id finds no
      // row.
      if (row?.switch) opened.push(row.desc);
    });
    // The event comes for closing as well as opening, and the flag is ignored here; the set keeps
    // each name once.
    E.ins.on(EventName.OPEN_CLOSE_PANEL, null, (_, name) => visited.add(name));
    const { VQBigWorldMapMainView, VQArenaMainView, VQMainView } = UINameConst;
    // All three must hold at once. The map has to be remembered in `visited`, because by the time
    // the main view is on top again the map no longer is.
    const pointed = await followGuide(
      () =>
        player.data.cLv === 4 &&
        visited.has(VQBigWorldMapMainView.uiName) &&
        FGUIManager.ins.topPageName === VQMainView.uiName,
    );
    // Only the first four fingers are held to an exact order.
    expect(pointed.slice(0, 4)).toEqual([TO_THE_CAMP, CAVE, FIRE, FRIEND]);
    expect(opened.slice(0, 9)).toEqual(
      "修炼 好友 成就 多倍探宝 竞技场 活动 排行榜 大世界 探宝团".split(" "),
    );
    // These four may open in any order, hence the sorting on both sides. As slice(9) takes all
    // that is left, a fourteenth opening would fail too.
    expect(opened.slice(9).toSorted()).toEqual(
      ["快速探宝", "领体力", "每日悬赏", "赛季"].toSorted(),
    );
    expect(visited).toContain(VQArenaMainView.uiName);
    expect(await clearDots()).toEqual([]);
    expectSameStock(player);
    // The client's power has to match the server's after all the changes on the way.
    expect(DC.selfVo.combatPower).toBe(player.data.combatPower);
  },
);
