/*
 * Plays the item tips through the running game: most tests start a game with a given stock, open a
 * tip by tapping a cell, then tap on and compare the texts on screen with the stock. The helpers
 * at the top carry this path: tapCell puts a cell on the stage, ownTip opens the plain tip of an
 * owned item, and opened waits for a window and lets it settle. Where both sides matter, the
 * client's record in DC and the server's player data are compared with the same numbers.
 */
import { describe, expect, onTestFinished, test } from "vitest";
import { NodeEvent, stage, tap, tapText, textsOnScreen, uiRoot } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { tapThrough } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { ArtifactType, FunctionOpenType } from "../../../message/enums";
import type { ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import {
  type ItemKey,
  VQCurrencyTbl,
  VQEquipmentTbl,
  VQFunctionOpenTbl,
  VQGachaInfoTbl,
  VQItemTbl,
  VQOutputTbl,
  VQPetEquipmentTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { VQItem } from "../item/VQItem";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PartnerMainCtrl, PartnerPage } from "../VQPartner/PartnerMainCtrl";
import { REBIRTH_TITLE } from "../VQPet/rules/compose";
import { SEASON_DEED } from "../VQSeason/rules";
import { ItemUseMgr } from "./ItemUseMgr";

/**
 * opened plays this long after the panel is found, so that taps and measurements meet a window at
 * rest.
 */
const ANIMATION_MS = 400;
const [WINE, WOODEN_BOX, VOUCHER, CHOICE_BOX, EGG] = [104, 301, 2621, 321, 11003];
const [BOOK, WASHING_STONE] = [102, 403];
/**
 * The blade fragment, 421, comes back as a bare number in the test of the choice box, where it is
 * the first option.
 */
const [BLADE_FRAGMENT, MASK_FRAGMENT, BAMBOO_CHEST] = [421, 4542, 311];

async function opened<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V> {
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(ANIMATION_MS);
  return view;
}

/**
 * The cell goes on the root with a high sortingOrder so that the tap reaches it. It is returned so
 * that a test can hide it or measure against it; isSelf tells the tip whether the thing is shown
 * as his own.
 */
function tapCell(key: ItemKey, isSelf = true, y = 300): VQItem {
  const cell = uiRoot.addChild(VQItem.createInstance().set({ x: 460, y, sortingOrder: 9 }));
  cell.setData(key, 1, { isSelf });
  tap(cell);
  return cell;
}

/**
 * The cell is hidden right after the tap, since it could otherwise lie over the buttons that the
 * test taps next.
 */
function ownTip(key: ItemKey) {
  tapCell(key).visible = false;
  return opened(UINameConst.VQTipsNormalView);
}

/**
 * Opens the window without a cell: the id is written into the record that the manager holds for
 * this event, and the record shows itself.
 */
function compose(id: number) {
  Object.assign(FGUITipsManager.ins.getData(EventName.TIPS_FRAGMENT_COMPOSE_VIEW), { id }).show();
  return opened(UINameConst.VQTipsFragmentComposeView);
}

describe("a tap on a cell", () => {
  test.each([
    ["GOLD", "VQTipsNormalView", "玉币"],
    [402150, "VQTipsEquipView", "+82"],
    [501310, "VQTipsEquipView", "灵兽装备"],
    [10104, "VQTipsPetView", "看家"],
    [25, "VQTipsBadge", "秘境"],
    [601031, "VQCollectionTipsView", "鼻烟壶"],
    [5703, "VQTipsHQFragView", "火系减伤"],
    [7802, "VQTipsSpecialView", "拥有属性"],
  ])("of %s opens %s, with %s, and goes on saying so", async (key, view, text) => {
    await startGame();
    tapCell(key);
    await until(text);
    expect(FGUIManager.ins.topPageName).toBe(view);
    // The whole screen is compared before and after the event, so a redraw that doubles, drops or
    // changes a line fails here.
    const said = textsOnScreen();
    E.ins.event(EventName.STOCK_CHANGED);
    expect(textsOnScreen()).toEqual(said);
  });

  test("of a pet leads on to its skills, as one of its grade does them", async () => {
    await startGame();
    tapCell(10104);
    await tapThrough("看家");
    await until("敌人都先打它，自己得19.5%生命的护盾，2回合。这门它看定了。");
  });

  test.each([300, 1700])("at y %i leaves the cell free, and a tap outside closes", async (y) => {
    await startGame();
    const cell = tapCell(WINE, false, y);
    const view = await opened(UINameConst.VQTipsNormalView);
    const { y: top, height } = view.ui.m_tip;
    // The tip lies below the upper cell and above the lower one. One of the two distances is then
    // the gap of 24 and the other is negative, so the larger is the gap in both cases.
    expect(Math.max(top - (y + cell.height), y - (top + height))).toBe(24);
    expect(textsOnScreen()).not.toContain("使用");
    // A tap on the tip's own text must not count as one outside; the point 20, 20 further down
    // does.
    tap(view.ui.m_desc);
    expect(view.isOpening).toBe(true);
    stage.input.tap(20, 20);
    expect(view.isOpening).toBe(false);
  });

  test("every item, currency and equipment of the tables has a tip that draws", async () => {
    await startGame();
    const { VQTipsNormalView, VQTipsEquipView, VQTipsHQFragView, VQTipsSpecialView } = UINameConst;
    // Loaded beforehand, so that the loop below can show one tip after another without waiting for
    // each window.
    await FGUIManager.ins.preload(
      VQTipsNormalView,
      VQTipsEquipView,
      VQTipsHQFragView,
      VQTipsSpecialView,
    );
    const rows = [VQItemTbl, VQEquipmentTbl, VQPetEquipmentTbl].flatMap(
      (table): readonly { id: number }[] => table.getAllCfg(),
    );
    const keys = [
      ...rows.map(({ id }) => id),
      ...VQCurrencyTbl.getAllCfg().map(({ define }) => define),
    ];
    for (const key of keys) FGUITipsManager.ins.showVQTips(key, { isSelf: true });
    // Only the last key is waited for: its name appears once the loop has gone through all the
    // others.
    await until(ItemMgr.getItemName(keys[keys.length - 1]));
  });
});

describe("using", () => {
  test("the chosen amount is used, on both sides, also when more is found meanwhile", async () => {
    const { player } = await startGame({ stock: { [WINE]: 3, POWER: 10 } });
    const used: number[] = [];
    E.untyped.on(EventName.DECOMPOSE_ITEM, null, (reply: ItemDecomposeMSG) =>
      used.push(reply.itemArr[0].num),
    );
    const { ui } = await ownTip(WINE);
    // With 3 owned the amount goes from 1 to 2 and 3, stays at 3 on the third tap, and comes down
    // to 2.
    for (const button of [
      ui.m_amount.m_more,
      ui.m_amount.m_more,
      ui.m_amount.m_more,
      ui.m_amount.m_less,
    ])
      tap(button);
    // Comes after the amount is chosen: the tip may learn of the new stock but must keep the 2.
    player.send(grant(player, [[WINE, 5]], "vq_drop"));
    await play();
    tapText("使用");
    await play();
    // 3 + 5 - 2 leaves 6 of the wine, and two of them raise the power from 10 to 130. The client's
    // record and the server's must agree on both.
    for (const record of [DC.selfVo, player.data])
      expect([stockOf(record, WINE), stockOf(record, "POWER")]).toEqual([6, 130]);
    expect(used).toEqual([2]);
  });

  // The box and the book start with the whole stock chosen, so none stays; the wine and the stone
  // start with one, so 36 stay.
  test.each([
    { id: WOODEN_BOX, left: 0 },
    { id: BOOK, left: 0 },
    { id: WINE, left: 36 },
    { id: WASHING_STONE, left: 36 },
  ])("of 37 pieces of $id, $left stay unless he chooses otherwise", async ({ id, left }) => {
    await startGame({ stock: { [id]: 37, POWER: 0 } });
    await ownTip(id);
    tapText("使用");
    await play();
    expect(DC.getItemCostNum(id)).toBe(left);
  });

  test("each box gives one of its contents", async () => {
    await startGame({ stock: { [WOODEN_BOX]: 40 } });
    const contents = VQItemTbl.getCfg(WOODEN_BOX)?.effect ?? [];
    // Each content is counted in units of what one box gives of it, so a box adds exactly 1
    // whichever content it draws. Forty boxes must therefore add 40; the divisions make it a
    // comparison by closeness.
    const shares = () =>
      contents.reduce((sum, [key, count]) => sum + DC.getItemCostNum(key) / Number(count), 0);
    const before = shares();
    ItemUseMgr.ins.use(WOODEN_BOX, 40);
    await play();
    expect(shares() - before).toBeCloseTo(40);
  });

  test("no more is chosen than is owned, and each option comes as often as chosen", async () => {
    await startGame({ stock: { [CHOICE_BOX]: 10, 421: 0, 422: 0, 423: 0 } });
    const view = await ownTip(CHOICE_BOX);
    // Using before anything is chosen only brings the request to choose first.
    tapText("使用");
    await until("请先选择想要的奖励");
    const [first, second, third] = view.ui.m_optionList.cells;
    view.changeSelect(0, 4);
    for (const button of [second.m_more, second.m_quick, first.m_more, third.m_quick, third.m_less])
      tap(button);
    // The first option holds 4 and the second takes the other 6. With all 10 given out, more on
    // the first and quick on the third change nothing, and less does not go below 0.
    expect([view.selectDic, view.selectNum1]).toEqual([[4, 6, 0, 0], 10]);
    // With nothing left to give out, quick takes the first option from 4 back to 0, which makes
    // room for one of the third. So 6 + 1 = 7 boxes are used and 3 stay; at 18 fragments a box
    // that makes 108 and 18.
    tap(first.m_quick);
    tap(third.m_more);
    tapText("使用");
    await play();
    expect([CHOICE_BOX, 421, 422, 423].map((id) => DC.getItemCostNum(id))).toEqual([3, 0, 108, 18]);
  });

  test.each([
    { box: 322, fragments: [3503, 3505] },
    { box: 324, fragments: [5501, 5502] },
  ])("of box $box's fragments one sees how many he has and needs", async ({ box, fragments }) => {
    const [ofOwned, ofOther] = fragments;
    await startGame({ stock: { [box]: 1, [ofOwned]: 7, [ofOther]: 0 } });
    const view = await ownTip(box);
    tapText("使用");
    await play();
    const stocks = view.ui.m_optionList.cells.map(({ m_stock }) => m_stock.text);
    // For the next star of the first one, and for the whole of the second.
    expect(stocks.slice(0, 2)).toEqual(["拥有 7/2", "拥有 0/60"]);
  });

  test("an egg leads to its options, and hatches the chosen pet", async () => {
    await startGame({ stock: { [EGG]: 1 } });
    const view = await ownTip(EGG);
    // The first use turns the tip to its options, and the second, after one is picked, hatches the
    // egg.
    tapText("使用");
    tap(view.ui.m_optionList.cells[1].m_more);
    tapText("使用");
    await play();
    expect(DC.selfVo.bagData.deputyBagData.deputyArr.at(-1)?.cfgId).toBe(10204);
  });

  test("an item that another screen spends offers no use", async () => {
    await startGame({ stock: { [VOUCHER]: 1 } });
    await ownTip(VOUCHER);
    expect(textsOnScreen()).not.toContain("使用");
  });

  test("a deed for the season's pass tells how far it has brought it", async () => {
    await startGame({ serverDay: 3, stock: { [SEASON_DEED]: 1 } });
    await ownTip(SEASON_DEED);
    tapText("使用");
    await until("通行证升到1级");
  });

  test("a timed chest leads to the shelf on which it opens", async () => {
    await startGame({ stock: { [BAMBOO_CHEST]: 1 } });
    await ownTip(BAMBOO_CHEST);
    tapText("去放匣子");
    await opened(UINameConst.PartnerMainView);
    // The open window alone does not tell which page it shows, so the bag page is asked for
    // separately.
    expect(PartnerMainCtrl.ins.pageAt(PartnerPage.Bag)?.isOpening).toBe(true);
  });

  test("a second tap on the button over rewards does not act again", async () => {
    await startGame();
    let acts = 0;
    const record = FGUITipsManager.ins.getData(EventName.TIPS_ITEM_VIEW);
    Object.assign(record, { btnConfirmHandle: () => acts++ }).show();
    const { ui } = await opened(UINameConst.TipsItemView);
    // The click is sent to the button itself, so the second one arrives even if the first has
    // begun to close the window.
    for (let taps = 0; taps < 2; taps++) ui.m_btn_confirm.event(NodeEvent.CLICK);
    expect(acts).toBe(1);
  });
});

describe("a way", () => {
  const [SCRATCHER_FRAGMENT, WIND_STONE, MOON_CAKE, LOTUS] = [3521, 404, 903, 509];
  const THIEFS_VEIL = 2801;
  // Far enough for the ways in the first test to be open; the test of a land ahead starts without
  // it.
  const atTitle14 = { cLv: 14, chapter: 44 };
  // Takes the way at the given index, where -1 is the last one, and returns its title. The cell is
  // shown as not his own and hidden again before the row's button is tapped.
  const follow = async (key: ItemKey, at: number) => {
    tapCell(key, false).visible = false;
    const { ui } = await opened(UINameConst.VQTipsNormalView);
    const { m_title, m_btn_operate } = ui.m_wayList.cells.at(at)!;
    tap(m_btn_operate);
    return m_title.text;
  };

  test("leads to the page, the land or the market that has the thing", async () => {
    await startGame(atTitle14);
    await follow(WIND_STONE, 0);
    expect((await opened(UINameConst.VQDailyLevelChallengeView))._settingCfg?.name).toBe(
      "刻字作坊",
    );
    expect(await follow(SCRATCHER_FRAGMENT, 0)).toBe("寻宝 · 流金漠");
    const { _curLandId } = await opened(UINameConst.VQGachaAntiqueView);
    // The window must stand on a land whose fragments include the one asked for, not merely be
    // open.
    expect(VQGachaInfoTbl.getCfgByLandId(_curLandId)?.fragId).toContain(SCRATCHER_FRAGMENT);
    await follow(SCRATCHER_FRAGMENT, -1);
    await opened(UINameConst.VQExchangeCompanyInfo);
    expect(textsOnScreen()).toContain("挠痒如意碎片");
    // Whole suits of antiques bring it: it lies on no shelf itself.
    await follow(THIEFS_VEIL, 0);
    expect((await opened(UINameConst.VQStoryAntiqueBagView))._type).toBe(ArtifactType.Normal);
  });

  test.each([
    ["a land ahead", SCRATCHER_FRAGMENT, "第14幕开启"],
    ["a festival that is over", MOON_CAKE, "热闹散了，下回开张再来领"],
  ])("to %s says so, and the tip stays", async (_, key, words) => {
    await startGame();
    await follow(key, 0);
    await until(words);
    // A way that is closed answers with words and leaves the tip on top.
    expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQTipsNormalView.uiName);
  });

  test("what comes long before its use says from which title on it has one", async () => {
    await startGame({ cLv: 27 });
    tapCell(LOTUS, false);
    await until("长明使起可用");
    // Ties the title named in the text to the constant that the pet rules use, so that table and
    // rule cannot drift apart unnoticed.
    expect(VQItemTbl.getCfg(LOTUS)?.uselimit).toBe(REBIRTH_TITLE);
  });

  const { EliteArena, Fashion, GuildEscort, Horcrux, LingBao } = FunctionOpenType;
  const { MythicalAnimals, PetTalent, RoleFate, TeamRealms } = FunctionOpenType;
  test.each([
    [RoleFate, [107]],
    [TeamRealms, [207]],
    [Fashion, [7005, 7006, 7007, 7008, 7105, 7106, 7107, 7108, 7303]],
    [LingBao, [204, 324, 620, 635]],
    [PetTalent, [504]],
    [Horcrux, [325, 641]],
    [GuildEscort, [222]],
    [MythicalAnimals, [506, 507]],
    [EliteArena, [206]],
  ])("that title is the one that opens function %i for the items %j", (id, items) => {
    const title = VQFunctionOpenTbl.getCfg(id)?.require[0][1];
    // Collects the items whose limit differs from the title that opens the function, so a failure
    // names them.
    expect(items.filter((item) => VQItemTbl.getCfg(item)?.uselimit !== title)).toEqual([]);
  });
});

describe("composing", () => {
  test("three take three times the fragments", async () => {
    const { player } = await startGame({ stock: { [MASK_FRAGMENT]: 200 } });
    const { ui } = await compose(MASK_FRAGMENT);
    // Five taps, but 200 fragments at 60 a piece allow only 3, where the amount stops. That takes
    // 180 and leaves 20 on both sides.
    for (let taps = 0; taps < 5; taps++) tap(ui.m_amount.m_more);
    tapText("合成");
    await play();
    expect([DC.getItemCostNum(MASK_FRAGMENT), stockOf(player.data, MASK_FRAGMENT)]).toEqual([
      20, 20,
    ]);
  });

  test("equipment fragments become the piece that is picked in the second window", async () => {
    await startGame({ stock: { [BLADE_FRAGMENT]: 25 } });
    const first = await compose(BLADE_FRAGMENT);
    // The composite id: slot digit 2 before equipment 404260.
    expect(first.ui.m_equipList.cells[1].data).toBe(2404260);
    tapText("去挑选");
    const { ui } = await opened(UINameConst.VQTipsFragmentComposeSelectView);
    tapText("合成");
    await until("请先选择一件装备");
    tap(ui.m_equipList.cells[1].m_item);
    // Without room for it, the choice stands until he has made some.
    const { bagData } = DC.selfVo;
    const room = bagData.equBagCount;
    // With as many places as pieces the bag counts as full. The old number is put back before the
    // second try, which must succeed with the piece picked earlier.
    bagData.equBagCount = bagData.equipArr.length;
    tapText("合成");
    await until("装备背包空间不足");
    bagData.equBagCount = room;
    tapText("合成");
    await play();
    // One piece costs 18 of the 25 fragments, and the new piece is the last in the bag, under its
    // plain id without the slot digit.
    expect([DC.getItemCostNum(BLADE_FRAGMENT), DC.selfVo.bagData.equipArr.at(-1)?.cfgId]).toEqual([
      7, 404260,
    ]);
  });
});

test.each([
  // Itself and its first star.
  ["a weapon's look", 7107, ["攻击", "14"]],
  ["a frame", 7512, ["拥有属性 攻击+16 生命+120 防御+6。"]],
  ["what has left the bag", 7102, ["已拥有", "攻击", "4"]],
  ["a lamp that burns", 5204, ["已拥有"]],
  ["a title for a while", 7801, ["已拥有"]],
])("the tip of %s tells what it is worth to him", async (_, key, texts) => {
  await startGame({
    // The rows of these three expect the word for owned, while the other two items are not
    // granted.
    prepare: (player) => [7102, 5204, 7801].forEach((id) => grant(player, [[id, 1]])),
  });
  tapCell(key, false);
  await until(texts[0]);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(texts));
});

describe("where to get it", () => {
  const LAMP_OIL = 641;

  test.each([
    ["seasoned", "前往", false],
    ["created", "未开启", true],
  ] as const)("for a %s player the row says %s", async (player, label, staysOpen) => {
    await startGame({ player });
    const view = await ownTip(LAMP_OIL);
    const button = view.ui.m_wayList.cells[0].m_btn_operate;
    expect(button.title).toBe(label);
    tap(button);
    expect(view.isOpening).toBe(staysOpen);
    // The rest concerns only the tip that stayed open: once the function opens, its button must
    // change from closed to go without the tip being opened again.
    if (!staysOpen) return;
    const { ins } = VQFunctionOpenMgr;
    // A new array and the event together stand in for the server's opening of the function; the
    // event makes the open tip look again.
    ins.openIdArr = [...ins.openIdArr, FunctionOpenType.Horcrux];
    E.ins.event(EventName.FUNCTION_OPEN, FunctionOpenType.Horcrux);
    await play();
    expect(button.title).toBe("前往");
  });

  // 11 and 12 lie on either side of the limit, so a shift by one title in either direction fails.
  test.each([
    [11, ""],
    [12, "多的能卖，缺的能买：拍卖行里有间交换行。"],
  ])("at title %i the exchange is named: %s", async (cLv, text) => {
    await startGame({ cLv });
    expect((await ownTip(LAMP_OIL)).ui.m_desc2.text).toBe(text);
  });

  test("a row without a panel keeps its text", async () => {
    const { errors } = await startGame();
    const link = VQOutputTbl.getOutPutTbl(VQOutputTbl.getCfgByItem(LAMP_OIL)[0])?.link ?? [];
    // splice swaps the first entry of the table's own row for 7 and hands back the old one. The
    // row belongs to the loaded table, so it is restored when the test ends, even after a failed
    // expectation.
    const [panel] = link.splice(0, 1, 7);
    onTestFinished(() => void (link[0] = panel));
    const [row] = (await ownTip(LAMP_OIL)).ui.m_wayList.cells;
    expect([row.m_title.text, row.m_btn_operate.visible]).toEqual(["招魂", false]);
    // splice(0) empties the list of errors while reading it.
    expect(errors.splice(0)).toContain("VQGamePanel has no row 7");
  });
});

test("affix groups come in their order, and late places draw from the fifth", async () => {
  await startGame();
  tapCell(402150);
  const view = await opened(UINameConst.VQTipsEquipView);
  const row = {
    affixgroup1: [1],
    affixgroup2: null,
    affixgroup3: [3, 30],
    affixgroup4: [4],
    affixgroup5: [5],
  };
  // Without a place all groups come in order and the null one is skipped. Place 3 gives the third
  // group alone, and place 7, for which there is no group, the fifth.
  expect([undefined, 3, 7].map((pos) => view.getAllAffix(row, pos))).toEqual([
    [1, 3, 30, 4, 5],
    [3, 30],
    [5],
  ]);
  expect(view.getAffixProps(402150).slice(0, 2)).toEqual([
    { prop: "攻击:5", quality: 3 },
    { prop: "绝技增伤:0.1%", quality: 4 },
  ]);
});

test("a percentage on a piece says that it raises this piece alone", async () => {
  await startGame();
  tapCell(406150);
  await until("本件攻击");
  // The general name of the percentage must not appear beside the one for this piece.
  expect(textsOnScreen()).not.toContain("攻击百分比");
});

test("the seal that renews the double top-ups asks while most of them still pay double", async () => {
  const [SEAL, FIRST_TOP_UP] = [2620, 3501];
  await startGame({
    stock: { [SEAL]: 1 },
    // One tier has already used its double, which gives the 1 of 7 in the question.
    prepare: ({ data }) => void data.vipData.firstIdArr.push(FIRST_TOP_UP),
  });
  await ownTip(SEAL);
  await tapThrough("使用");
  await until("7档充值里，只有1档用过双倍");
  // Using only asks at first; the seal is not spent until the question is confirmed.
  expect(DC.getItemCostNum(SEAL)).toBe(1);
  await tapThrough("确定");
  await until("充值双倍又能用了");
  expect(DC.getItemCostNum(SEAL)).toBe(0);
});
