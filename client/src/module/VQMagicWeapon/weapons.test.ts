/*
 * Plays the weapons through the running game: a case starts it with a chosen player, taps its way
 * by the texts on the screen, and then compares the client's data in `DC.selfVo`, the server's in
 * `player.data` and what is drawn. The steps of a case build on each other, so their order counts.
 * `play` lets time pass for animations and answers, while `until` waits for a condition. Some
 * steps write into one side's data alone, to reach a state quickly or to make client and server
 * disagree.
 */
import { expect, test } from "vitest";
import { drag, placeOfText, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { grant } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import {
  fightUntil,
  openBattleScreen,
  openSettlement,
  skipFight,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { AntiqueAction, AntiqueType, PopupType, ServerCounter } from "../../../message/enums";
import { VQ_EquipPos } from "../../../message/vq/VQAntiqueMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { PopupCtrl } from "../popup/PopupCtrl";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { JumpView } from "../jump/JumpView";
import { getHeroSkills } from "../combat/combat-player/heroSkills";
import { FGFightMainLevel } from "../combat/manager/FGFightMainLevel";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { showAttr } from "./weaponLook";

const HALL = 1219;
const FOURTH_BOSS = 100091;
const { VQMagicWeaponMainView, VQMagicWeaponTip } = UINameConst;
/**
 * Weapon 3003 is worn and starred in the cases without being listed here, so it has to come with
 * the start of the game.
 */
const rich: StartOptions = {
  shipGrade: 50,
  cLv: 17,
  weapons: [3005, 3011, 3006],
  stock: { MONEY: 900_000, 631: 500, 632: 30, 3503: 60 },
};

async function inHall(options: StartOptions = rich) {
  const running = await startGame(options);
  // The label carries more than its first two characters, so the whole text is looked up on the
  // screen before it is tapped.
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "法宝");
  return { ...running, hall: await opened(VQMagicWeaponMainView) };
}

test("from the hall: a weapon is put into a slot, raised and starred, and all is there after a restart", async () => {
  const running = await inHall();
  const { hall } = running;
  // Taken while no slot holds a weapon, as the base for the two later comparisons.
  const power = DC.selfVo.combatPower;
  tap(hall.ui.m_lbBig0);
  await tapThrough("七层小塔");
  const { vq_antique } = DC.selfVo;
  expect(vq_antique.equipPos1[0]).toMatchObject({ antiqueId: 3011, level: 1 });
  const worn = DC.selfVo.combatPower;
  expect(worn).toBeGreaterThan(power);
  expect(getHeroSkills(running.player.data)).toContainEqual({ id: 60110, lv: 1 });

  // The chooser is closed first, so that the next tap on the slot, now filled, opens the weapon's
  // tip.
  FGUIManager.ins.closePanel(UINameConst.VQMagicWeaponChooseMainView.uiName);
  await play(400);
  tap(hall.ui.m_lbBig0);
  const tip = await opened(VQMagicWeaponTip);
  const cell = tip.ui.m_list_baseAttr.cellAt(1)!;
  // The value has to be lower than the one it becomes, or `showAttr` would leave the label beside
  // it empty and the width would prove little.
  const skill = { uid: "SKILL_DMG", name: "绝技增伤", unit: "%", value: 259, sort: 0, show: 0 };
  showAttr(skill, cell, { ...skill, value: 262 });
  const { textWidth, width } = cell.m_lab_attrV;
  expect(textWidth, "beside what it becomes").toBeLessThanOrEqual(width);
  await tapThrough("升级", "升级");
  expect(DC.selfVo.vq_antique.equipPos1[0].level).toBe(3);
  // The counter holds the two raises, not the level 3 that they lead to.
  expect(DC.selfVo.achieveData.getType1One(ServerCounter.WeaponLevels, 0)?.[0].val).toBe(2);
  FGUIManager.ins.closePanel(VQMagicWeaponTip.uiName);

  // Carried into the next niche, it leaves its slot's level behind. Until it is there nothing moves back.
  drag(hall.ui.m_lbBig0, 488, 0);
  VQMagicWeaponMgr.ins.sendChangePos(AntiqueType.Main, 1, 0);
  await play(300);
  const { equipPos1 } = DC.selfVo.vq_antique;
  expect([equipPos1[0].level, equipPos1[1]]).toMatchObject([3, { level: 1, antiqueId: 3011 }]);

  // In the hand as another window comes over the niches, it stays in its own.
  const [home, next] = [hall.ui.m_lbBig1, hall.ui.m_lbBig0].map((slot) =>
    slot.localToGlobal(slot.width / 2, slot.height / 2),
  );
  stage.input.press(home.x, home.y, 2);
  stage.input.move(next.x, next.y, 2);
  await tapThrough("法宝袋");
  stage.input.release(next.x, next.y, 2);
  await play(300);
  expect(DC.selfVo.vq_antique.equipPos1[1].antiqueId).toBe(3011);

  await tapThrough("镇纸山印", "升星");
  const success = await opened(UINameConst.VQMagicWeaponStarupSuccessView);
  expect(textsOnScreen()).toContain("另得鉴宝心得x4");
  await play(2500);
  // The player's first star on 3003 is the server's doing, unlike the six that are written into
  // the client's data further down.
  expect([starsOf(3003), success.ui.m_list_specialAttr.numItems]).toEqual([1, 1]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(worn);
  expectSameStock(running.player);

  // The sixth star brings an attribute, which flies in. Its place is kept, so that the paper does not jump.
  DC.selfVo.vq_antique.antiquesStar[3003] = 6;
  FGUIManager.ins.show(UINameConst.VQMagicWeaponStarupSuccessView, [3003, []]);
  const { m_list_baseAttr: arriving } = success.ui;
  const before = [arriving.height, arriving.cellAt(0)?.alpha];
  await play(2500);
  expect([before, [arriving.height, arriving.cellAt(0)?.alpha]]).toEqual([
    [arriving.height, 0],
    [arriving.height, 1],
  ]);

  // The six stars were set in the client's data only, so the restart brings back the one star that
  // the server knows. The weapon in the second niche was moved by a request and stays.
  const { player } = await restartServer(running);
  expect(DC.selfVo.vq_antique).toEqual(player.data.vq_antique);
  expect([starsOf(3003), DC.selfVo.vq_antique.equipPos1[1].antiqueId]).toEqual([1, 3011]);
});

test("its own and general fragments make a weapon, whose popup leads it into its slot and then lets the queue go on", async () => {
  // The 40 fragments of its own are too few. The exchange takes 20 of the 50 general ones.
  await startGame({ shipGrade: 30, cLv: 10, stock: { 3509: 40, 606: 50 } });
  JumpView.jump(HALL);
  await opened(VQMagicWeaponMainView);
  await tapThrough("法宝袋", "唠叨芭蕉扇", "换残片", "兑换");
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  expect(DC.getItemCostNum(606)).toBe(30); // no more than it lacked
  await play(400);
  await tapThrough("合成");
  const popup = await opened(UINameConst.VQMagicWeaponNewGetView);
  expect(textsOnScreen().join()).toContain("第三扇开始讲当年");
  expect(textsOnScreen()).toContain("另得鉴宝心得x40");
  // The popup holds the queue from here on. Closing it leads to the show view, and the queue is
  // free only once that one is closed as well.
  expect(PopupCtrl.ins.isRunningPopOpen(PopupType.VQGetLingBao)).toBe(true);
  popup.onClosePanel();
  const show = await opened(UINameConst.VQMagicWeaponShowView);
  // The weapon lies in its slot by the time the show view is open.
  expect(DC.selfVo.vq_antique.equipPos1[0].antiqueId).toBe(3009);
  await play(2500);
  show.onClosePanel();
  await play(600);
  expect(PopupCtrl.ins.isBusy).toBe(false);

  // Each sixth star takes four things: its button is in reach all the same.
  DC.selfVo.vq_antique.antiquesStar[3009] = 5;
  await tapThrough("唠叨芭蕉扇");
  const { m_rollPart: roll } = (await opened(UINameConst.VQMagicWeaponStarupView)).ui;
  expect(roll.m_list_cost.numItems).toBe(4);
  expect(roll.m_btn_starUp.localToGlobalRect().right).toBeLessThan(stage.width);
});

test("the tip of a fragment leads to where general ones turn into the first of its kind", async () => {
  const [TOWER_FRAGMENT, RAINBOW] = [3511, 607];
  // The two pieces of 3502 let deputy weapon 3002 gain a star, while grade 12 still keeps the
  // deputy tab closed.
  const stock = { [RAINBOW]: 2, 3502: 2, 631: 1, MONEY: 9000 };
  const { player } = await startGame({ shipGrade: 12, stock });
  FGUITipsManager.ins.showVQTips(TOWER_FRAGMENT);
  const { ui } = await opened(UINameConst.VQTipsNormalView);
  tap(ui.m_wayList.cells[0].m_btn_operate);
  await opened(UINameConst.VQMagicWeaponStarupView);
  // A deputy weapon that can gain a star calls from no tab that is still closed.
  const { m_tabList } = (await opened(UINameConst.VQMagicWeaponBagView)).ui;
  expect([VQMagicWeaponMgr.ins.canStarUp(3002), m_tabList.cells[1].m_red.visible]).toEqual([
    true,
    false,
  ]);
  await tapThrough("换残片", "兑换");
  // The exchange is answered by the server, so the count is waited for: two general fragments
  // become two of the tower's.
  await until(() => DC.getItemCostNum(TOWER_FRAGMENT) === 2);

  // From the price of the atlas he comes here, too.
  const { VQMagicWeaponTujianView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQMagicWeaponTujianView);
  const atlas = await opened(VQMagicWeaponTujianView);
  // The fragments are granted on the server and the star is asked for past the screen. The open
  // atlas has to redraw itself, which is why only its own texts are searched.
  player.send(grant(player, [[3503, 2]]));
  VQMagicWeaponMgr.ins.sendMagicWeaponStarUp(AntiqueAction.Star, 3003, 1);
  await until(() => textsOnScreen(atlas.ui).includes("1星"));
});

test("a boss leaves his weapon, which shows itself once the fight is over", async () => {
  const { player } = await startFighter({ shipGrade: 50 });
  // Both sides get the same level, so that client and server agree on which boss is fought.
  for (const { playerData } of [player.data, DC.selfVo]) playerData.mainLevelId = FOURTH_BOSS;
  VQServerCombatMgr2.ins.begin(new FGFightMainLevel(FOURTH_BOSS));
  await skipFight();
  await fightUntil(openSettlement);
  await play(600);
  // A function, because the panel has to be looked up anew each time: first to see that it stays
  // away during the settlement, then as the condition to wait for.
  const popup = () => FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponNewGetView.uiName);
  expect(popup()).toBeUndefined();
  tapText("离开");
  await until(popup);
  expect([openBattleScreen(), DC.selfVo.vq_antique.antiques[3004]]).toEqual([undefined, 1]);
});

test("a refused request frees the popup and the level button", async () => {
  const { player, network, hall } = await inHall();
  await ask(eCmdType.equipAntique, [3003, 0]);
  FGUIManager.ins.createOrOpenPanel2(VQMagicWeaponTip, { args: [0, AntiqueType.Main] });
  const tip = await opened(VQMagicWeaponTip);
  // Only the server's grade drops. The client still shows the button as usable and sends a request
  // that is refused.
  player.data.shipGrade = 1; // the server knows better
  tap(tip.ui.m_btn_lvUp);
  await play(300);
  player.data.shipGrade = 50;
  tap(tip.ui.m_btn_lvUp);
  await play(300);
  const levelAt = (slot: number) => DC.selfVo.vq_antique.equipPos1[slot]?.level;
  // Of two taps one counted. Level 1 would mean that the refusal had left the button blocked.
  expect(levelAt(0)).toBe(2);

  // The one-key button goes with what it has raised, and no other comes under the thumb. What it raises is
  // raised by nothing else.
  const told = notices();
  // With the network held, both taps and the request after them fall before the first answer.
  network.isHeld = true;
  FGUIManager.ins.closePanel(VQMagicWeaponTip.uiName);
  await play(600);
  // The place is read once, so the second tap hits the same spot even when the button has gone
  // from it.
  const { x, y } = placeOfText("一键升级")!;
  for (let tapped = 0; tapped < 2; tapped++) {
    stage.input.tap(x, y);
    await play(150);
  }
  VQMagicWeaponMgr.ins.sendMagicWeaponLevelUp(AntiqueType.Main, 0, 3);
  network.isHeld = false;
  await play(300);
  // One notice in all: neither the second tap nor the single raise of slot 0 has spent anything
  // more.
  expect(told).toEqual([expect.stringMatching("^用去")]);
  expect([hall.ui.m_btn_easyUp.visible, FGUIManager.ins.topPageName]).toEqual([
    false,
    hall.ui.name,
  ]);

  // One of several slots has been raised by itself meanwhile.
  player.send(grant(player, Object.entries(rich.stock!)));
  await ask(eCmdType.equipAntique, [3011, 1]);
  // Slot 0 is at level 2 or above already, slot 1 still at 1. The target that is already met must
  // not keep the other slot from rising.
  const levels = [0, 1].map((pos) => ({ type: AntiqueType.Main, pos, level: 2 }));
  VQMagicWeaponMgr.ins.sendMagicWeaponAutoLevelUp(levels);
  await until(() => levelAt(1) === 2);
});

test("of two weapons one at most is better than the other, and none that would break up a suit", async () => {
  const weapons = [3001, 3003, 3005, 3007, 3009, 3011];
  // 3015 is owned but left out of the comparisons in pairs; it is needed for the suit at the end.
  await startGame({
    ...rich,
    weapons: [...weapons, 3015],
    prepare({ data: { vq_antique } }) {
      // The first slot starts at level 3 without a weapon, so each weapon is compared in a raised
      // slot.
      vq_antique.equipPos1[0] = VQ_EquipPos.with({ level: 3 });
    },
  });
  const isBetter = new Set<string>();
  for (const worn of weapons) {
    await ask(eCmdType.equipAntique, [worn, 0]);
    for (const other of weapons) {
      if (other !== worn && VQMagicWeaponMgr.ins.checkBetterBody(other, 0))
        isBetter.add(`${other} than ${worn}`);
    }
  }
  // Without a single better weapon the next check would pass on an empty set.
  expect(isBetter.size).toBeGreaterThan(0);
  // Turns "3011 than 3003" into "3003 than 3011" and looks for that: a pair found both ways would
  // have the advice go round in circles.
  const isMutual = (one: string) => isBetter.has(one.split(" than ").reverse().join(" than "));
  expect([...isBetter].filter(isMutual)).toEqual([]);

  await ask(eCmdType.equipAntique, [3001, 0]);
  const isTowerBetter = () => VQMagicWeaponMgr.ins.checkBetterBody(3011, 0) > 0;
  const before = isTowerBetter();
  // `entries` counts from 0, so 3009 goes into slot 1 and 3015 into slot 2, beside 3001 in slot 0.
  // The tower was better while 3001 lay alone and is not once taking 3001 out would cost the suit.
  for (const [slot, id] of [3009, 3015].entries()) await ask(eCmdType.equipAntique, [id, slot + 1]);
  expect([before, isTowerBetter()]).toEqual([true, false]);
});

test("a skill is told before as it is in its slot afterwards", async () => {
  const { hall } = await inHall({
    ...rich,
    prepare({ data: { vq_antique } }) {
      // The slot has its level before any weapon lies in it, so the chooser must already reckon
      // with 20.
      vq_antique.equipPos1[0] = VQ_EquipPos.with({ level: 20 });
    },
  });
  tap(hall.ui.m_lbBig0);
  const { ui } = await opened(UINameConst.VQMagicWeaponChooseMainView);
  // Picks the texts in which a digit stands before "级：", the form that `skillText` writes.
  const skills = () => textsOnScreen(ui).filter((text) => / \d级：/.test(text));
  const told = skills();
  await tapThrough("七层小塔");
  // Sorted on both sides: what is told must stay the same, its order on the screen may change.
  expect(skills().toSorted()).toEqual(told.toSorted());
  expect(told[0]).toContain("2级：");
});

test("what the server refuses, and what doubles turn into", async () => {
  const { player } = await startGame({
    ...rich,
    stock: {},
    prepare: ({ data }) => void (data.vq_antique.tujianLv = 200), // nothing calls to the bag
  });
  const refusalOf = async (...request: Parameters<typeof ask>) => (await ask(...request)).refusal;
  // The requests run one after another and lean on each other: 3003 enters slot 0 with the fourth,
  // so the fifth finds it worn and the sixth can move it to slot 2. An answer of 0 means that
  // nothing was refused.
  expect([
    await refusalOf(eCmdType.equipAntique, [3009, 0]), // not owned
    await refusalOf(eCmdType.equipAntique, [3003, 3]), // opens at 66
    await refusalOf(eCmdType.equipAntique, [3003, 4]), // no such slot
    await refusalOf(eCmdType.equipAntique, [3003, 0]),
    await refusalOf(eCmdType.equipAntique, [3003, 1]), // worn already
    await refusalOf(eCmdType.changeEquipAntiquePos, [1, 0, 2]),
    await refusalOf(eCmdType.antiqueTuJian, [2]), // the first comes first
  ]).toEqual([
    Refused.BadRequest,
    Refused.LevelTooLow,
    Refused.BadRequest,
    0,
    Refused.WeaponWorn,
    0,
    Refused.Outdated,
  ]);
  const { equipPos1 } = DC.selfVo.vq_antique;
  // The slot that was left stays in the map with weapon 0, so an entry there does not mean a worn
  // weapon.
  expect([equipPos1[0].antiqueId, equipPos1[2].antiqueId]).toEqual([0, 3003]);

  const held = DC.getItemCostNum(3505);
  const bagCalls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.magicWeaponBag);
  const before = bagCalls();
  player.send(grant(player, [[3005, 255]]));
  await ask(eCmdType.equipAntique, [3005, 0]); // any request brings the news
  await play(300);
  expect([DC.selfVo.vq_antique.antiqueNum[3005], before, bagCalls()]).toEqual([256, 0, 1]);
  VQMagicWeaponMgr.ins.checkMultiAntique();
  await play(300);
  // One weapon stays and the other 255 turn into fragments, 30 for each, which makes 7650.
  expect([DC.selfVo.vq_antique.antiqueNum[3005], DC.getItemCostNum(3505) - held]).toEqual([
    1, 7650,
  ]);
  expectSameStock(player);
  // The weapons have their window, the fragments only rise.
  (await opened(UINameConst.VQGetRewardView)).close();
  // Time for a second reward window to appear, if the fragments were to open one.
  await play(600);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)).toBeUndefined();

  // Two of a new kind at once, as a draw of ten brings them, are still new.
  player.send(grant(player, [[3009, 2]]));
  await ask(eCmdType.equipAntique, [3009, 0]);
  const popup = () => FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponNewGetView.uiName);
  // The reward window is closed on each pass, so that it does not keep the popup of the new weapon
  // waiting.
  await until(() => {
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    return popup();
  });
  expect(popup()?.data.id).toBe(3009);
});

/**
 * Declared below its users, which works because the cases run only after the whole module has been
 * evaluated.
 */
const starsOf = (id: number) => DC.selfVo.vq_antique.antiquesStar[id];
