/*
 * Plays through the looks and the wardrobe mostly as a player would, by tapping texts on the
 * screen, with some steps sent straight to the controllers or the server. Answers come later than
 * the taps, so the tests wait with until or let time pass with play before they check. The checks
 * compare DC.selfVo, the server's own record of the player and what the screen shows.
 */
import { expect, test } from "vitest";
import { Skeleton, tap, tapText, textsOnScreen } from "../../../../engine";
import { openOrder, settleOrder } from "../../../../server/orders";
import { grant } from "../../../../server/players";
import { freshStart, play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { enterByHead } from "../../../../testing/role";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { enumInvZ7Z8Str, FashionPropType, SkillPos } from "../../../message/enums";
import { SkillMSG } from "../../../message/game/SkillMSG";
import { OneFLData } from "../../../message/vq/VQPartnerMsg";
import type { UI_LookPage } from "../../../res/ui/VQFashion";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { heroSkinOf } from "../../utils/VQViewUtils";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { lookRow, ownsLook } from "./rules/looks";
import {
  canActiveFashionHero,
  canExchangeFashionHero,
  canStarUpFashionHero,
  getFashionHeroState,
  KEEPS_ONE,
} from "./lookStates";
import { callsForHand } from "./lookCalls";
import { VQFashionCtr } from "./VQFashionCtr";
import { FashionPage, VQFashionMainCtrl } from "./VQFashionMainCtrl";
import { VQFashionMgr } from "./VQFashionMgr";
import { loadBgEffect } from "./view/loadBgEffect";

/**
 * The same number is the item in stock, the look that it activates and the piece found in
 * skinCloth.
 */
const BROCADE = 7005;
/**
 * What spare copies turn into; it can help to raise a look but does not activate one.
 */
const THREAD = 2560;
const quietly = enumInvZ7Z8Str.noPopSettlement;

test("a look is activated, raised and worn by taps, and stays on after a restart", async () => {
  const game = await startOnMainScreen({ stock: { [BROCADE]: 2 } });
  // Taken as a plain number before the look is raised, so the later comparison has the old value.
  const { HP } = DC.selfVo.propFight1;
  await enterByHead("外观", "时装阁", "珍藏", "锦绣袍", "升星", "穿上");
  await until(() => DC.selfVo.skinCloth === BROCADE);
  // The wardrobe does not call for what he has just seen here.
  expect(VQFashionMgr.ins.isNewFashion(BROCADE)).toBe(false);
  // Two copies in stock bring the look to star 2, and the skill in its slot has the same level.
  expect(DC.selfVo.vq_dfData.dic[BROCADE]).toMatchObject({ star: 2 });
  expect(DC.selfVo.skillArr.find(({ pos }) => pos === SkillPos.Skill13)).toMatchObject({ lv: 2 });
  expect(DC.selfVo.propFight1.HP).toBeGreaterThan(HP);

  const { player } = await restartServer(game);
  // The server's record after the restart: job holds the look and skinCloth the piece. The next
  // check asks the client for the same.
  expect([player.data.job, player.data.skinCloth]).toEqual([BROCADE, BROCADE]);
  expect(DC.selfVo.skinCloth).toBe(BROCADE);
  await tapThrough("脱下");
  await until(() => DC.selfVo.skinCloth === 0);
});

test("who puts the skill of his clothes away has his own back", async () => {
  // His own skill sits equipped in the very slot that the skill of the clothes uses.
  const own = SkillMSG.with({ id: 1102, pos: SkillPos.Skill13, lv: 1, equip: 1 });
  await startOnMainScreen({
    stock: { [BROCADE]: 1 },
    prepare: ({ data }) => void data.skillArr.push(own),
  });
  // Asks only for the equipped skill, since the slot's position may occur more than once in the
  // list.
  const used = () =>
    DC.selfVo.skillArr.find(({ pos, equip }) => pos === SkillPos.Skill13 && equip)?.id;
  VQFashionCtr.ins.fashionActive(BROCADE, FashionPropType.Hero);
  await enterByHead("外观", "外观技能", "使用");
  await until(() => used() === 63805);
  await tapThrough("收起");
  await until(() => used() === own.id);
  // The clothes have taught him something: only the weapons have not.
  await tapThrough("武器", "还没有武器教过你本事");
});

test("the looks' pages show the clothes that he has put on, and what a pack for sale holds", async () => {
  await startOnMainScreen({ stock: { [BROCADE]: 2, 7105: 1 } });
  VQFashionMainCtrl.ins.openOrCloseMainView(true, FashionPage.Weapon);
  const window = await opened(UINameConst.VQFashionMainView);
  // Looked up at each call, because a change of tab puts another page into the loader.
  const page = () => window.ui.m_loadPos.children[0] as UI_LookPage;
  const shown = () => {
    const { m_container } = page();
    return m_container.children.flatMap((one) => (one instanceof Skeleton ? one.templet?.url : []));
  };
  // The model in the first clothes, kept to prove later that it has gone.
  const plain = heroSkinOf(DC.selfVo)[0];
  await until(() => shown().includes(plain));
  window.setTab(FashionPage.Hero);
  await until("青布褂");
  // The list goes on filling while the taps follow, so it is compared only afterwards.
  const said = notices();
  await tapThrough("脱下"); // the jacket in which he has begun
  expect([said, page().m_putOn.grayed]).toEqual([[KEEPS_ONE], true]);
  // The copies of the robe in stock allow it to be activated, which is enough for the dot on the
  // paid tab.
  expect(page().m_tab_paid.m_red.visible).toBe(true);
  await tapThrough("珍藏", "锦绣袍", "升星", "穿上");
  await until(() => DC.selfVo.skinCloth === BROCADE);
  await tapThrough("雪裘");
  await until("外观礼包，或赛季通行证。礼盒里有雪裘、飞爪（已有）");
  window.setTab(FashionPage.Weapon);
  await play(500);
  expect(shown()).toEqual([heroSkinOf(DC.selfVo)[0]]);
  // The check above would also pass if the robe had left the model unchanged; this one rules that
  // out.
  expect(shown()).not.toContain(plain);

  // He comes back to the robe that he wears, though it lies in the other list.
  window.close();
  VQFashionMainCtrl.ins.openOrCloseMainView(true, FashionPage.Hero);
  const { m_loadPos } = (await opened(UINameConst.VQFashionMainView)).ui;
  const { m_name, m_effect_bg } = m_loadPos.children[0] as UI_LookPage;
  expect(m_name.title).toBe("锦绣袍");
  // The petals of a look that he leaves before they have come stay away.
  const late = loadBgEffect("dynamic/uieffect/fashion/落花", m_effect_bg);
  // Both loads must have ended before the children are counted, or the late petals could still
  // come after the check.
  await Promise.all([late, loadBgEffect("", m_effect_bg)]);
  expect(m_effect_bg.children).toEqual([]);
});

test("who puts his lantern away has his sword in hand, on every page, and keeps that", async () => {
  await startOnMainScreen();
  VQFashionCtr.ins.fashionWear(7101, FashionPropType.Weapon);
  // The wait is for 0 and not for 7101: the weapon that he has anyway counts as nothing chosen.
  await until(() => DC.selfVo.skinWeapon === 0);
  VQFashionMainCtrl.ins.openOrCloseMainView(true, FashionPage.Weapon);
  const { m_loadPos } = (await opened(UINameConst.VQFashionMainView)).ui;
  expect((m_loadPos.children[0] as UI_LookPage).m_name.title).toBe("铁剑");
  const said = notices();
  await tapThrough("放下");
  FGUIManager.ins.show(UINameConst.VQFashionView);
  await tapThrough("武器");
  const { m_list } = (await opened(UINameConst.VQFashionView)).ui;
  // Tapping the piece that is worn asks to take it off, which is refused here as on the page of
  // the looks, hence the same notice twice.
  tap(m_list.cells.find(({ m_worn }) => m_worn.visible)!);
  expect(said).toEqual([KEEPS_ONE, KEEPS_ONE]);
});

test("who taps on before the answer has each medal in its place, and wears what he tapped last", async () => {
  const [JACKET, RAINCOAT] = [7003, 7004];
  await startOnMainScreen({ stock: { 7401: 1, 7402: 1, [JACKET]: 1, [RAINCOAT]: 1 } });
  FGUIManager.ins.show(UINameConst.VQFashionView);
  const { m_list } = (await opened(UINameConst.VQFashionView)).ui;
  // The taps follow one another with no time between them, so the later ones fall before any
  // answer to the first.
  const tapPieces = async (...places: number[]) => {
    for (const at of places) tap(m_list.cells[at]);
    await play(500);
  };
  await tapThrough("奖章");
  await tapPieces(0, 1);
  // Had both taps picked the first free place from the old state, 7402 would have landed on 7401.
  // The third place stays 0.
  expect(DC.selfVo.skinMedal).toEqual([7401, 7402, 0]);
  await tapThrough("衣装");
  await tapPieces(1);
  // The jacket is on already when the other piece and then the jacket are tapped. The last tap has
  // to put it on again, though the client has not yet heard that it was replaced.
  await tapPieces(2, 1);
  expect(DC.selfVo.skinCloth).toBe(JACKET);
});

test("what a look allows follows from its star and from what is held", async () => {
  const { player } = await startOnMainScreen();
  // In this order: the state, then whether it can be activated, raised, exchanged.
  const now = () => [
    getFashionHeroState(BROCADE),
    canActiveFashionHero(BROCADE),
    canStarUpFashionHero(BROCADE),
    canExchangeFashionHero(BROCADE),
  ];
  expect(now()).toEqual([0, false, false, false]);
  // Thread alone opens nothing: activating asks for the copy itself, and raising needs a star
  // above 0.
  player.send(grant(player, [[THREAD, 1]], quietly));
  await play();
  expect(now()).toEqual([0, false, false, false]);
  player.send(grant(player, [[BROCADE, 1]], quietly));
  await play();
  expect(now()).toEqual([0, true, false, false]);
  // Only the client's copy of the stars is changed, so the robe granted before is still held. Star
  // 4 can be raised with it; at star 5, the highest, the same robe can only be exchanged.
  const look = { cfgId: BROCADE, star: 4 };
  DC.selfVo.vq_dfData.copydata({ dic: { [BROCADE]: look }, dicW: {} });
  expect(now()).toEqual([1, false, true, false]);
  DC.selfVo.vq_dfData.copydata({ dic: { [BROCADE]: { ...look, star: 5 } }, dicW: {} });
  expect(now()).toEqual([2, false, false, true]);
  expect(callsForHand(FashionPropType.Hero)).toBe(true);
});

test("a pack is sold until all of it is owned; a deed brings its look once", async () => {
  const { player, server } = await startOnMainScreen();
  const owns = (kind: FashionPropType, id: number) => ownsLook(player.data, kind, id);
  settleOrder(server, openOrder(player, 2307), 1800);
  VQFashionMgr.wearFashion(7101);
  await until(() => owns(FashionPropType.Tent, 7302));
  // The arrow function lets expect make the call itself and catch what it throws.
  expect(() => openOrder(player, 2307)).toThrow();

  expect(owns(FashionPropType.Hero, 7003)).toBe(false);
  // The deed is written straight into the server's record. The wear request after it is all that
  // the test sends before it waits for 7003.
  player.data.flData.dic[3] = OneFLData.with({ cfgId: 3, lv: 5 });
  VQFashionMgr.wearFashion(7302);
  await until(() => DC.selfVo.fashionData.fashion_clothes.includes(7003));
  expect(DC.selfVo.skinTent).toBe(7302);
  expect(VQFashionMgr.ins.isNewFashion(7003)).toBe(true);
  // The look came as a piece of the wardrobe and left no item in the bag.
  expect(DC.getItemCostNum(7003)).toBe(0);
  expect(lookRow(FashionPropType.Hero, 7003)?.name).toBe("青布褂");
});

test("a pack that waits in a letter is not sold again", () => {
  const { server } = freshStart();
  // No client is started for this player: the refusal has to come from the server alone.
  const player = server.playerOf("阿满", 1);
  const [PACK, PRICE] = [2301, 3000];
  settleOrder(server, openOrder(player, PACK), PRICE);
  expect(() => openOrder(player, PACK)).toThrow();
});

test("a box of looks ticks those that he has, and a second one is told as what it becomes", async () => {
  const [BOX, WINGS, AT] = [2622, 7201, 6];
  const { player } = await startOnMainScreen({ stock: { [BOX]: 1 } });
  player.send(grant(player, [[WINGS, 1]], quietly));
  VQFashionMgr.wearFashion(7101);
  await until(() => DC.selfVo.fashionData.fashion_clothes.includes(WINGS));
  FGUITipsManager.ins.showVQTips(WINGS);
  await opened(UINameConst.VQTipsSpecialView);
  expect(textsOnScreen().join()).toContain("再得一件就化作云锦线");
  FGUITipsManager.ins.showVQTips(BOX, { isSelf: true });
  const view = await opened(UINameConst.VQTipsNormalView);
  // The place of the wings is brought into view first, since the ticks are read from the cells of
  // the list.
  view.ui.m_optionList.scrollToView(AT);
  await play(300);
  const ticked = view.ui.m_optionList.cells.filter(({ m_item }) => m_item.m_c4.selectedIndex === 1);
  // Exactly one tick: the wings are owned, and no other choice in view may claim to be.
  expect(ticked.map(({ m_title }) => m_title.text)).toEqual(["白羽翼"]);
  view.changeSelect(AT, 1);
  tapText("使用");
  await until("已经有白羽翼了，化作云锦线x1");
  expect(DC.getItemCostNum(THREAD)).toBe(1);
});

// In turn: nothing chosen falls back to the first weapon for the sex; 99, which is no weapon,
// gives way to skin2Weapon; a valid skinWeapon goes before skin2Weapon.
test.each([
  { look: { sex: 2, skinWeapon: 0, skin2Weapon: 0 }, shown: 7101 },
  { look: { sex: 1, skinWeapon: 99, skin2Weapon: 7102 }, shown: 7102 },
  { look: { sex: 1, skinWeapon: 7107, skin2Weapon: 7102 }, shown: 7107 },
])("the weapon in his hand is $shown", ({ look, shown }) => {
  expect(VQFashionMgr.ins.getNowWearWeapon(look)?.id).toBe(shown);
});
