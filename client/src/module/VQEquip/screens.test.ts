/*
 * Plays the equipment screens on a started game: pieces are granted, offered, put on, broken up
 * and refined, and the checks read the screen as well as the data of client and server. Many tests
 * go through `offer`, which grants the pieces, raises the popup by hand and waits until it is
 * open. `until` waits for a condition, while `play` lets a set time pass, in milliseconds. Those
 * times matter: they are chosen against the three seconds that an offer lasts.
 */
import { expect, test } from "vitest";
import { canTap, tap, textsOnScreen, uiRoot } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { dismissPopups, isAtRest, untilRest } from "../../../../testing/exploring";
import { ask } from "../../../../testing/commands";
import { battleScreen, skipFight } from "../../../../testing/fights";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import { grant } from "../../../../server/players";
import type { UI_VQEquipRefineView } from "../../../res/ui/VQEquip";
import type { ItemPair } from "../../tbl";
import { E } from "../../manager/E";
import { fightPVP } from "../combat/combat-mgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { EquipMgr } from "./EquipMgr";
import { EquipTab } from "./VQEquipMainCtrl";
import { RefineAction } from "./rules/refine";
import { ownSlots, wornAt } from "./slots";

/**
 * Config ids, which are not the ids of single pieces. The first belongs to slot 1 and the second
 * to slot 5.
 */
const SWORD = 405160;
const HELMET = 405560;
/**
 * The `!` is for the type only. Once no such piece is in the bag this gives undefined, and a test
 * below waits for just that.
 */
const inBag = (cfgId: number) => DC.getBagData().equipArr.find((piece) => piece.cfgId === cfgId)!;
const isOpen = (name: string) => FGUIManager.ins.getActivePanel(name) !== undefined;

const holding = (...cfgIds: number[]) =>
  startGame({
    prepare: (player) =>
      grant(
        player,
        cfgIds.map((id) => [id, 1]),
      ),
  });

/**
 * The pieces are looked up at this moment, so they must be in the bag already. `Object.assign`
 * returns its target, so the list is set on the popup's own data before that same object is shown.
 */
const propose = (...cfgIds: number[]) =>
  Object.assign(FGUITipsManager.ins.getData(EventName.VQ_NEW_EQUIP_VIEW), {
    newEquips: cfgIds.map(inBag),
  }).show();

async function offer(...cfgIds: number[]) {
  const game = await holding(...cfgIds);
  propose(...cfgIds);
  await opened(UINameConst.VQTipsNewEquipView);
  return game;
}

test("two offered pieces are put on: power rises, and the summary pairs them with the old ones", async () => {
  const { player } = await offer(SWORD, HELMET);
  // Read before the taps, since the old ids and the old power can't be had from the slots
  // afterwards.
  const [power, old] = [DC.getHeroPower(), [wornAt(1)?.cfgId, wornAt(5)?.cfgId]];
  // Two taps for each piece; the second pair acts on the offer that follows the first.
  await tapThrough("穿上", "替换", "穿上", "替换");
  const { ui } = await opened(UINameConst.VQEquipReplace);
  expect(
    [ui.m_list_equip, ui.m_list_equip2].map(({ cells }) => cells.map(({ cfgId }) => cfgId)),
  ).toEqual([[SWORD, HELMET], old]);
  expect(DC.getHeroPower()).toBeGreaterThan(power);
  // It is not enough that the client's figure grows: it must equal the one in the server's record.
  expect(DC.getHeroPower()).toBe(player.data.combatPower);
});

test("a double tap on a beginner's offer does not put on the next one unseen", async () => {
  const goods = [SWORD, HELMET].map((cfgId): ItemPair => [cfgId, 1]);
  await startGame({ cLv: 3, prepare: (player) => grant(player, goods) });
  propose(SWORD, HELMET);
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  // Only this button is tapped, with no 替换 in between as in the test above, and the second tap
  // comes 150 ms after the first.
  for (let taps = 0; taps < 2; taps++) {
    tap(ui.m_btn_puton);
    await play(150);
  }
  // The sword is on and the helmet is not, so the second tap was not taken as a yes to the next
  // offer.
  expect([wornAt(1)?.cfgId === SWORD, wornAt(5)?.cfgId === HELMET]).toEqual([true, false]);
});

test("a better piece that is found while exploring is offered, and put on", async () => {
  const { main, player } = await startOnMainScreen({
    chapter: 4,
    pointsCleared: 0,
    prepare({ data }) {
      // The first slot keeps what it wears and the others are emptied, so a piece found for one of
      // them meets no rival. One kept and one put on make the two that are counted at the end.
      for (const slot of data.equipData.equipPosArr.slice(1)) slot.equArr = [];
    },
  });
  const isOffered = () => isOpen("VQTipsNewEquipView");
  await untilRest();
  for (let step = 0; step < 15 && !isOffered(); step++) {
    tap(main.ui.m_midBtns.m_tanbao);
    await play(200);
    // Popups are dismissed only while no offer is open, as `||` stops at its first true part.
    await until(() => isOffered() || (dismissPopups(), isAtRest()));
  }
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  // The same step may open a function or tell a story, which hold the offer's time.
  await play(1000);
  // Either view may open late, so both are looked for on each turn of the wait; `?.` passes over
  // one that is not there.
  await until(() => {
    FGUIManager.ins.getActivePanel(UINameConst.VQFunctionOpenView.uiName)?.onClosePanel();
    FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
    return canTap(ui.m_btn_puton) && ui.m_c1.selectedPage === "running";
  });
  await tapThrough("穿上", "替换");
  for (const { equipData } of [DC.selfVo, player.data])
    expect(equipData.equipPosArr.flatMap(({ equArr }) => equArr)).toHaveLength(2);
});

test("an offer lasts three seconds, which do not pass during a story, a celebration or over a lost line", async () => {
  // Each 5000 below is longer than an offer's whole life. If the story, the lost line or the
  // celebration let the time run, the popup would be gone before the first check.
  const { network } = await offer(SWORD);
  E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, [1]);
  await play(5000);
  network.isUp = false;
  network.cut();
  // The story ends only after the line is cut, so that no time counts between the two.
  E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, [0]);
  await play(5000);
  network.isUp = true;
  await until(() => !GSMIns.isReconnecting);
  await play(2000);
  const find = FGUITipsManager.ins.getData(EventName.PET_GET_NEW);
  find.newPetInfo = DeputyGS2C.with({ cfgId: 10304 });
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetPet, find]);
  const showcase = await opened(UINameConst.VQGetNewPetView);
  await play(5000);
  showcase.closePanel();
  await play(500);
  // What has counted so far is 2000 + 500 = 2500, less than three seconds. With the next 1300 it
  // is 3800, and the offer must be gone.
  expect(isOpen("VQTipsNewEquipView")).toBe(true);
  await play(1300);
  // Nothing was put on, so no summary of changes may follow the offer either.
  expect(["VQTipsNewEquipView", "VQEquipReplace"].filter(isOpen)).toEqual([]);
});

test.each([UINameConst.VQTreasureBattleView, UINameConst.VQSlotExploreAwardShowView])(
  "an offer outlasts what the next step lays over it: $uiName",
  async (cover) => {
    await offer(SWORD);
    FGUIManager.ins.createOrOpenPanel2<FUIBase>(cover, { isActiveOpen: false });
    const { ui } = await opened(UINameConst.VQTipsNewEquipView);
    // More than the offer's three seconds, so the button can be tapped again below only if the
    // time stood still under the cover.
    await play(5000);
    expect(canTap(ui.m_btn_puton)).toBe(false);
    FGUIManager.ins.closePanel(cover.uiName);
    await until(() => canTap(ui.m_btn_puton));
    await until(() => !isOpen("VQTipsNewEquipView"));
  },
);

test("an offer outlasts the window that the player opens over it, and tells what the piece is worth after that", async () => {
  await offer(SWORD);
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  await tapThrough("灵兽");
  const { uiName } = UINameConst.VQPetBagView;
  await until(() => isOpen(uiName));
  await play(5000);
  expect(canTap(ui.m_btn_puton)).toBe(false);
  const before = ui.m_score.text;
  // The player's data change while the window lies over the offer. The score depends on its owner,
  // so the text has to be worked out anew and not kept from before.
  DC.selfVo.shipGrade += 10;
  FGUIManager.ins.closePanel(uiName);
  await until(() => canTap(ui.m_btn_puton));
  expect(ui.m_score.text).not.toBe(before);
  await until(() => !isOpen("VQTipsNewEquipView"));
});

test("an offer does not lie over a fight; it is seen after that, and goes by itself", async () => {
  await offer(SWORD);
  fightPVP(DC.selfVo);
  await battleScreen();
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  // The panel is open, which is why `opened` finds it, but it is hidden during the fight.
  expect(ui.visible).toBe(false);
  await skipFight();
  await until(() => canTap(ui.m_btn_puton));
  await until(() => !isOpen("VQTipsNewEquipView"));
});

test("an offer and a special find are seen one after the other, whichever comes first", async () => {
  const find = () => uiRoot.getChild("VQShowItem");
  await offer(SWORD);
  E.ins.event(EventName.VQ_SHOW_ITEM, { id: 305 });
  // The wait ends with whatever comes first. If that is the find beside a still open offer, the
  // next check fails.
  await until(() => find() || !isOpen("VQTipsNewEquipView"));
  expect(find()).toBeFalsy();
  await until(() => find());
  // Now the other way round: the find is already on screen, so the new offer opens hidden and
  // shows itself only when the find has gone.
  propose(SWORD);
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  await play(100);
  expect([!!find(), ui.visible]).toEqual([true, false]);
  await until(() => canTap(ui.m_btn_puton));
  expect(find()).toBeFalsy();
});

test("over quick exploration an offer waits until a new level has been seen, and goes by itself", async () => {
  await holding(SWORD);
  E.ins.event(EventName.VQ_FAST_BOOM_OPEN_CLOSE, [true]);
  // This view is not closed again, so the offer has to show above it; only the celebration is to
  // hold it back.
  await opened(UINameConst.VQFastBoomView);
  FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP).show();
  const celebration = await opened(UINameConst.VQTipsLvUpView);
  propose(SWORD);
  const { ui } = await opened(UINameConst.VQTipsNewEquipView);
  // Longer than three seconds, so an offer whose time ran while it was hidden would not be there
  // when the celebration closes.
  await play(4000);
  expect(ui.visible).toBe(false);
  celebration.closePanel();
  await until(() => canTap(ui.m_btn_puton));
  await until(() => !isOpen("VQTipsNewEquipView"));
});

// Two of the covers come by the popup event and one is opened directly, so each row brings its own
// `open`; `cover` is what the test then waits for and closes.
test.each([
  {
    cover: UINameConst.VQFuyuanGetView,
    open: () => E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]),
  },
  {
    cover: UINameConst.VQTreasureBattleView,
    open: () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTreasureBattleView, { isActiveOpen: false }),
  },
  {
    cover: UINameConst.VQFirstRechargeView,
    open: () => E.ins.event(EventName.START_POPUP, [PopupType.VQFirstRecharge]),
  },
])(
  "neither an offer nor a special find lies over what its step has brought: $cover.uiName",
  async ({ cover, open }) => {
    const find = () => uiRoot.getChild("VQShowItem");
    await holding(SWORD);
    E.ins.event(EventName.VQ_SHOW_ITEM, { id: 305 });
    await until(find);
    open();
    const view = await opened<FUIBase>(cover);
    propose(SWORD);
    const { ui } = await opened(UINameConst.VQTipsNewEquipView);
    await play(300);
    // The find was there before the cover and must have been taken away; the offer came after it
    // and is open but hidden.
    expect([ui.visible, !!find()]).toEqual([false, false]);
    view.onClosePanel();
    await until(() => canTap(ui.m_btn_puton));
  },
);

test("pieces that are broken up while they are on offer are none any more, and count as no change", async () => {
  await offer(SWORD, HELMET);
  // Breaking up goes by the ids of the pieces, which have to be looked up while these are still in
  // the bag.
  EquipMgr.ins.sendDisassembleEquip([SWORD, HELMET].map((cfgId) => inBag(cfgId).id));
  await until(() => !inBag(SWORD));
  await play(500);
  expect(["VQTipsNewEquipView", "VQEquipReplace"].filter(isOpen)).toEqual([]);
});

test("from the main screen a slot gets the bag's better piece, and its dot goes out", async () => {
  await startGame();
  const dots = () => VQReddotManager.ins.findNode(VQReddotConst.equipBetter)?.count ?? 0;
  // `until` hands back the first count that is not 0, so there is at least one dot to go out.
  const before = await until(dots);
  // The exchange list writes 穿戴 only on a piece that is no weaker and breaks no suit, so the last
  // tap puts it on without a question.
  await tapThrough("装备", "腰带", "替换", "穿戴");
  expect([wornAt(7)?.cfgId, dots(), isOpen("VQEquipExchangeView")]).toEqual([
    403750,
    before - 1,
    false,
  ]);
});

test("what exploring puts on by itself leaves the exchange of another slot open, and renews the tips", async () => {
  const game = await startGame();
  // Granted while the game runs, so the change has to be sent to the client and waited for.
  game.player.send(grant(game.player, [[SWORD, 1]]));
  await until(() => inBag(SWORD));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipExchangeView, { args: 7 });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipTipsView, {
    args: [wornAt(1)!, true, true],
  });
  const { ui } = await opened(UINameConst.VQEquipTipsView);
  // Asked for without any window: slot 1 changes while the exchange shows slot 7 and the tips show
  // the old piece of slot 1.
  DC.EquipPutonC2GS(1, inBag(SWORD).id);
  await until(() => wornAt(1)?.cfgId === SWORD);
  await play();
  expect([isOpen("VQEquipExchangeView"), ui.m_item.cfgId]).toEqual([true, SWORD]);
});

test("the hint at the one-click button goes with it", async () => {
  await startGame({ stock: { MONEY: 9_000_000, 401: 9000, 411: 900, 412: 900 } });
  await tapThrough("装备");
  await until("敲一敲，更结实");
  await tapThrough("精炼");
  // Asked for directly while the other tab is shown, so the first tab has to find out by itself,
  // when it comes back, that its hint no longer applies.
  await ask(eCmdType.EquipRefine, [RefineAction.All]);
  E.ins.event(EventName.VQ_EQUIP_MAIN_TAB_CHANGE, [0]);
  await until("点一件装备，可以替换或精炼");
  expect(textsOnScreen()).not.toContain("敲一敲，更结实");
});

test("refining: two quick taps pay once, a cut line leaves the button alive, one click stops at the grade", async () => {
  const { network } = await startGame({
    stock: { MONEY: 9_000_000, 401: 9000, 411: 900, 412: 900 },
  });
  const [{ level }] = ownSlots();
  await tapThrough("装备", "精炼");
  // `addView` puts the page into `m_loadPos`, so the cast holds only while the refine page is the
  // first child there.
  const { m_effect, m_equips, m_refine } = FGUIManager.ins.getActivePanel(
    UINameConst.VQEquipMainView.uiName,
  )!.ui.m_loadPos.children[0] as UI_VQEquipRefineView;
  // No time passes between the two taps, so the second comes before the first is answered; one
  // level may be gained, not two.
  tap(m_refine);
  tap(m_refine);
  await play(500);
  expect(ownSlots()[0].level).toBe(level + 1);
  // The glow is no news of the next piece.
  const glows = [m_effect.url !== ""];
  // To the second piece and back to the first, which leaves the first one chosen for the taps that
  // follow.
  for (const at of [1, 0]) tap(m_equips.m_equips1.cells[at]);
  expect([...glows, m_effect.url !== ""]).toEqual([true, false]);

  // With the line cut right after the tap, the server may or may not have refined. The level is
  // therefore read after the wait and not assumed.
  tap(m_refine);
  network.cut();
  await play(8000);
  const afterCut = ownSlots()[0].level;
  tap(m_refine);
  await until(() => ownSlots()[0].level === afterCut + 1);

  E.ins.event(EventName.VQ_EQUIP_MAIN_TAB_CHANGE, [0]);
  await tapThrough("一键精炼");
  // A set with one member shows both that the slots are level with each other and that they stop
  // at the player's grade.
  expect(new Set(ownSlots().map((slot) => slot.level))).toEqual(new Set([DC.getShipGrade()]));
  await tapThrough("精炼");
  // At the limit the button is not grayed; the text gives the reason.
  expect([textsOnScreen().includes("精炼等级已达角色等级，升级后再来"), m_refine.grayed]).toEqual([
    true,
    false,
  ]);

  // On the way back from another tab he finds the piece that he had chosen.
  const { m_equips1 } = m_equips;
  tap(m_equips1.cells[2]);
  for (const tab of [EquipTab.Equip, EquipTab.Refine])
    E.ins.event(EventName.VQ_EQUIP_MAIN_TAB_CHANGE, [tab]);
  // The place of the first cell that is marked as chosen; 2 is the third, which was tapped before
  // the tabs changed.
  expect(m_equips1.cells.map(({ m_equip }) => m_equip.m_select.visible).indexOf(true)).toBe(2);
});
