/*
 * Plays the marks through the real views against a test server, from rolling and deciding to
 * locks, levels and resonance. Most tests prepare stock or a record with `startGame`, walk there
 * by the texts on the buttons, and then compare the screen with the data. `markOf` builds marks of
 * known affixes where a random roll wouldn't do.
 */
import { expect, test } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { KeYinAffix, KeYinPos } from "../../../message/game/KeYinMsg";
import { VQEquitmentMarkAffixTbl } from "../../tbl";
import { MarkKind, VQEquipMarkMgr } from "./VQEquipMarkMgr";

/**
 * A copy, because the manager overwrites held marks in place, and a later comparison would
 * otherwise look at the same object twice.
 */
const kept = () => VQEquipMarkMgr.ins.getEquipMarkData(1, MarkKind.Kept)?.copyOne().affixArr ?? [];
/**
 * Four equal affixes; a `rate` of 10,000 gives the table's value unchanged, 12,500 gives it times
 * 1.25.
 */
const markOf = (idx: number, cfgId: number, rate = 10_000) =>
  KeYinPos.with({
    idx,
    affixArr: [1, 2, 3, 4].map((slot) => KeYinAffix.with({ idx, slot, cfgId, rate })),
  });

test("a mark is rolled, taken, locked and rolled again; a waiting one outlasts a restart", async () => {
  const game = await startGame({ stock: { 401: 100, 410: 1 } });
  const power = DC.getHeroPower();
  await tapThrough("装备", "刻印", "普通刻印");
  const { ui } = await opened(UINameConst.VQEquipMarkView);
  // The power shown before the decision must be what the hero really gains by taking the mark.
  const promised = ui.m_comp_power_new.m_power.plainText;
  await tapThrough("使用新刻印");
  expect(DC.getHeroPower()).toBeGreaterThan(power);
  expect([promised, ui.m_comp_power_cur.m_power.plainText]).toEqual(
    Array(2).fill(`战力 ${DC.getHeroPower() - power}`),
  );
  tap(ui.m_comp_power_cur.m_list.cells[0].m_lock);
  await tapThrough("普通刻印");
  const before = kept();
  // Two rolls have taken 20 of item 401, and the single locked affix has taken the only charm,
  // item 410.
  expect([DC.getItemCostNum(401), DC.getItemCostNum(410)]).toEqual([80, 0]);
  expect(VQEquipMarkMgr.ins.getEquipMarkData(1, MarkKind.New)?.affixArr[0].rate).toBe(
    before[0].rate,
  );

  // The button to keep the old mark exists only while a rolled one waits, so finding it shows that
  // the mark outlived the restart. The roll after it fails, as the lock asks for a charm and none
  // is left.
  await restartServer(game);
  await tapThrough("保留原刻印", "普通刻印");
  expect(kept().map(({ rate }) => rate)).toEqual(before.map(({ rate }) => rate));
  expect(textsOnScreen()).toContain("定印符不足");
});

test("the second of two quick taps throws no new mark away unseen, and rolls no other", async () => {
  await startGame({ stock: { 401: 100 } });
  await tapThrough("装备", "刻印");
  const { m_btn_opera1 } = (await opened(UINameConst.VQEquipMarkView)).ui;
  const isDeciding = () => VQEquipMarkMgr.ins.getEquipMarkData(1, MarkKind.New) !== null;
  // The button changes its meaning after each answer. In the first round a second tap would drop
  // the mark just rolled, in the second it would roll again; both must leave the state as it was.
  for (const expected of [true, false]) {
    tap(m_btn_opera1);
    await until(() => isDeciding() === expected);
    await play(100);
    tap(m_btn_opera1);
    await play(600);
    expect(isDeciding()).toBe(expected);
  }
});

test("a piece that is put on meanwhile shows in the slots", async () => {
  await startGame({ player: "seasoned" });
  await tapThrough("装备", "刻印");
  const { ui } = await opened(UINameConst.VQEquipMarkView);
  const [cell] = ui.m_list_equip.cells;
  // Changes the data directly and raises the event by hand, so only the view's own following of it
  // is tested.
  const [slot] = DC.getUserEquipData().equipPosArr;
  slot.equArr = [EquipGS2C.with({ cfgId: 401130 })];
  E.ins.event(EventName.EQUIP_CHANGE);
  await play();
  expect(cell.m_equip.cfgId).toBe(401130);
});

test("who marks more than his own level lets count reads when it goes on", async () => {
  // 500 experience would carry the marking beyond level 8, but the next level asks for grade 48
  // and the role has 46.
  await startGame({ shipGrade: 46, prepare: ({ data }) => (data.keYinData.exp = 500) });
  await tapThrough("装备", "刻印");
  const { ui } = await opened(UINameConst.VQEquipMarkView);
  expect(textsOnScreen(ui)).toEqual(expect.arrayContaining(["刻印 8 级", "角色48级再升"]));
});

test("a new mark that ends a resonance is no gain, though its own lines are the better", async () => {
  const fireOf = (quality: number) => VQEquitmentMarkAffixTbl.getCfgByArgs(4, 1, quality)!.id;
  await startGame({
    prepare({ data: { keYinData } }) {
      // The kept mark has the higher quality at the plain rate, the waiting one quality 2 at 1.5
      // times. Its lines score more, yet its affixes are too low for the fire stage that the kept
      // ones reach, so the trend must point down.
      keYinData.keYinArr = [markOf(1, fireOf(3))];
      keYinData.keYinBackup = [markOf(1, fireOf(2), 15_000)];
    },
  });
  const marks = VQEquipMarkMgr.ins;
  const [own, rolled] = [MarkKind.Kept, MarkKind.New].map((kind) =>
    marks.getMarkScore(marks.getEquipMarkData(1, kind)),
  );
  expect(rolled).toBeGreaterThan(own);
  await tapThrough("装备", "刻印");
  const { ui } = await opened(UINameConst.VQEquipMarkView);
  expect(ui.m_comp_power_new.m_trend.selectedPage).toBe("down");
  expect(textsOnScreen()).toContain("共鸣变化：火印-1层");
});

test("only kept marks resonate, and a stage pays once", async () => {
  await startGame({
    prepare({ data: { keYinData } }) {
      const { id } = VQEquitmentMarkAffixTbl.getCfgByArgs(1, 1, 7)!;
      // The same affixes stand kept in slot 1 and waiting in slot 2; only the first four may count
      // towards a stage.
      keYinData.keYinArr = [markOf(1, id, 12_500)];
      keYinData.keYinBackup = [markOf(2, id)];
    },
  });
  const marks = VQEquipMarkMgr.ins;
  const [[key, value]] = VQEquitmentMarkAffixTbl.getCfgByArgs(1, 1, 7)!.prop;
  expect(marks.getMarkProp(marks.getEquipMarkData(1, MarkKind.Kept))[3]).toEqual([
    key,
    Math.floor(value * 1.25),
    7,
  ]);
  expect(marks.getAllMarkResonanceCount(1, 3)).toEqual([1, 5]);
  const stones = DC.getItemCostNum(403);
  await tapThrough("装备", "刻印", "共鸣", "领取");
  await until("恭喜获得");
  // The reward adds 9 of item 403, and the id of the claimed stage is recorded, which keeps it
  // from being offered again.
  expect([DC.getItemCostNum(403) - stones, DC.selfVo.keYinData.resonanceArr]).toEqual([9, [1]]);
});
