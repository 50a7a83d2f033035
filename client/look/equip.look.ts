/** The bag, equipment, marks, gems and the name book. */
import { tap, tapText } from "../../engine";
import { EquipPos } from "../message/game/UserEquipMsg";
import { DC } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { EquipMgr } from "../src/module/VQEquip/EquipMgr";
import { wornAt } from "../src/module/VQEquip/slots";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, stopAfter, until, viewScene } from "./scene";

const rich: GameOptions = {
  cLv: 8,
  stock: {
    MONEY: 500_000,
    401: 900,
    404: 9,
    410: 3,
    421: 24,
    2565: 40,
    6101: 12,
    6102: 3,
    6203: 6,
    6304: 2,
    6506: 1,
    6708: 1,
  },
};
/**
 * A function, so the bag is read when a scene runs and the player's data exists, not while the
 * module loads. The pieces keep the order they have in the bag.
 */
const better = () =>
  DC.getBagData().equipArr.filter((piece) => EquipMgr.ins.judgeEquipIsBetter(piece));

/** Opens a view, and taps these texts one after another. */
async function visit(name: string, args?: unknown, ...taps: string[]): Promise<void> {
  JumpView.openNamed(name, args);
  for (const text of taps) {
    // A text may appear only as the result of the tap before it, so each is awaited in turn. The
    // same text can therefore be listed twice and is tapped twice. Without texts the view is
    // simply opened and given its time.
    await until(text);
    await play(500);
    tapText(text);
  }
  await play(900);
}

export const VQEquipMainView = viewScene("VQEquipMainView", 0, rich);
export const VQEquipView = inGame(() => visit("VQEquipMainView"), { player: "created" });
export const VQEquipRefineView = inGame(() => visit("VQEquipMainView", 3), rich);
export const VQEquipSuitView = inGame(() => visit("VQEquipMainView", 2));
/**
 * wornAt needs a player, so the call sits inside the function that inGame runs. The arguments of
 * viewScene are worked out as the module loads, which suits only fixed values.
 */
export const VQEquipTipsView = inGame(() => visit("VQEquipTipsView", [wornAt(1), true, true]));
export const VQEquipExchangeView = viewScene("VQEquipExchangeView", 7);
/**
 * The bag has to hold at least one better piece, as its pos decides which worn piece it is
 * compared with.
 */
export const VQEquipCompareView = inGame(() =>
  visit("VQEquipCompareView", [better()[0], wornAt(better()[0].pos)]),
);
/**
 * Two lists that belong together by index: the better piece at i, wrapped in an EquipPos, stands
 * against what is worn at its position. Both come from better(), which returns the same order as
 * long as the bag does not change in between.
 */
export const VQEquipReplace = inGame(() =>
  visit("VQEquipReplace", [
    better().map((piece) => EquipPos.with({ equArr: [piece] })),
    better().map(({ pos }) => wornAt(pos)),
  ]),
);
export const VQTipsNewEquipView = inGame(async () => {
  // Object.assign returns its target, so show is called on the very record that has just received
  // the new pieces.
  Object.assign(FGUITipsManager.ins.getData(EventName.VQ_NEW_EQUIP_VIEW), {
    newEquips: better(),
  }).show();
  await stopAfter(1200);
});
export const VQTipsPropCompareView = inGame(async () => {
  const record = FGUITipsManager.ins.getData(EventName.VQ_PROP_COMPARE);
  // The values cover three cases: ATK is higher on the own side by 220, HP is lower by 700, and
  // DEF is found only on the other side.
  record.selfPropData = [
    ["ATK", 1200],
    ["HP", 6400],
  ];
  record.otherPropData = [
    ["ATK", 980],
    ["HP", 7100],
    ["DEF", 310],
  ];
  record.show();
  await until("属性对比");
});

export const VQBagMainView = viewScene("VQBagMainView", 0, rich);
export const bagEquipment = viewScene("VQBagMainView", 1, rich);
/**
 * The undefined holds the place of the view's arguments, so that the text to tap can follow it.
 */
export const VQEquipDecomposeView = inGame(() => visit("VQEquipDecomposeView", undefined, "良品"));

export const VQEquipMarkView = inGame(
  () => visit("VQEquipMarkView", 1, "普通刻印", "使用新刻印", "普通刻印"),
  rich,
);
/**
 * Stops one tap earlier than VQEquipMarkView, with the new mark put to use, while marksBlank taps
 * nothing. Together they show three stages of the same page.
 */
export const marksKept = inGame(() => visit("VQEquipMarkView", 1, "普通刻印", "使用新刻印"), rich);
export const marksBlank = viewScene("VQEquipMarkView", 1, rich);
export const VQEquipMarkSelectView = viewScene("VQEquipMarkSelectView", 1, rich);

export const VQGemstoneMainView = viewScene("VQGemstoneMainView", undefined, rich);
export const VQGemstoneInlayView = inGame(
  () => visit("VQGemstoneInlayView", undefined, "三级绿宝石", "镶嵌"),
  rich,
);
export const VQGemstoneTip = viewScene("VQGemstoneTip", [{ gemId: 6203, uuid: "" }]);
export const VQGemstoneSyntView = inGame(
  () => visit("VQGemstoneSyntView", { gemId: 6101 }, "一键添满"),
  rich,
);
export const gemSynthesis = inGame(async () => {
  await visit("VQGemstoneSyntView", { gemId: 6101 }, "一键添满");
  // The synthesis button is tapped once visit has filled the slots, and the film begins right
  // after it to catch the run.
  tap(
    (await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGemstoneSyntView.uiName))).ui
      .m_btn_synt,
  );
  await film(10, 280);
}, rich);

export const VQYaoMingLuMainView = viewScene("VQYaoMingLuMainView", undefined, rich);
export const VQYaoMingLuFettersView = viewScene("VQYaoMingLuFettersView", 1, rich);
export const VQYMLSkillLvUpView = viewScene(
  "VQYMLSkillLvUpView",
  [{ skillId: 63711, lv: 0, unlockGrade: 1 }, 1, 1],
  rich,
);
export const VQYMLResetView = viewScene("VQYMLResetView", [
  1,
  { skillId: 63711, lv: 3, unlockGrade: 1 },
]);
export const VQYaoMingLuPlayMainView = viewScene("VQYaoMingLuPlayMainView", 0, rich);
export const abyss = viewScene("VQYaoMingLuPlayMainView", 2, rich);
/**
 * cLv stands after the spread and so overrides the 8 in rich; put before it, the 8 would win.
 */
export const relicsPage = viewScene("VQYaoMingLuPlayMainView", 1, { ...rich, cLv: 11 });
export const VQMuteTowerEnterView = viewScene("VQMuteTowerEnterView", 4, rich);
export const VQMuteTowerRewardView = viewScene("VQMuteTowerRewardView", 1);
export const towerFight = inGame(async () => {
  await visit("VQMuteTowerEnterView", 4, "缚灵");
  await play(3000);
}, rich);
export const bagGems = viewScene("VQBagMainView", 2, rich);
export const propDetailTip = inGame(async () => {
  FGUITipsManager.ins.getData(EventName.VQ_PROP_DETAIL).show();
  await play(900);
});
export const sideTowerShortcut = inGame(async () => {
  DC.selfVo.svrOpenTime = ServerTime.serverTime;
  DC.selfVo.exploreMapUserData.exploreMapList[0].subLineFinishArr.push(121);
  await until("支线塔");
  await play(500);
});
