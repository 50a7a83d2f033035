/** What a tester can call up in the running game. Gains are only shown; `玩家` really gives. */
import { stage, uiRoot } from "../../../engine";
import { FunctionOpenType, PopupType } from "../../message/enums";
import { signURL } from "../../res/ui/VQCommon";
import { DC } from "../manager/DataCenter";
import { E } from "../manager/E";
import { EventName } from "../manager/EventName";
import { FloatEffect } from "../module/floatText/FloatEffect";
import type { TipsEvent, TipsRecord } from "../module/Tips/catalogue";
import { GM_Ctr } from "../module/GM/GM_Ctr";
import { FilpDebug } from "../module/VQFlipFootball/FilpDebug";
import { DontShowWarnMgr, WarnLayerEm } from "../module/Tips/DontShowWarnMgr";
import { FGUITipsManager } from "../module/Tips/FGUITipsManager";
import { VQFlyMgr } from "../module/VQFly/VQFlyMgr";
import { VQParticlesFly2Comp } from "../module/VQFly/VQParticlesFly2Comp";
import { VQFunctionOpenMgr } from "../module/VQFunctionOpen/VQFunctionOpenMgr";
import { OtherPlayerMgr } from "../module/VQOtherPlayer/OtherPlayerMgr";
import { VQReddotManager } from "../module/VQReddot/VQReddotManager";
import type { VQReddotNode } from "../module/VQReddot/VQReddotNode";
import { VQResRecoveryCtrl } from "../module/VQResRecovery/VQResRecoveryCtrl";
import { type ItemKey, VQFunctionOpenTbl } from "../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../utils/calendar";
import { PlusUtils } from "../utils/PlusUtils";
import { skipTime, skipToNextDay, skipToNextWeek } from "./serverClock";
import { fightTrials } from "./fightTrials";
import { sampleLevelUp, sampleRecovery, sampleRewards } from "./samples";
import { becomeSamplePlayer, changeTestPlayer, skipChapters } from "./testPlayer";

const ITEM = { usable: 304, showpiece: 305, choiceBox: 324, ore: 201, fragment: 4542 };
const STAR = signURL("star");

/**
 * The nodes whose count was set from here. Once lit, a node may no longer pass the test in
 * `lightDots`, and this is how it is found again to be put out. Being weak, the set keeps no
 * dropped node alive.
 */
const borrowedDots = new WeakSet<VQReddotNode>();

/** By page, then by the button's label. */
export const trials: Record<string, Record<string, () => unknown>> = {
  玩家: {
    示例玩家: becomeSamplePlayer,
    "等级+1": () => changeTestPlayer({ shipGrade: DC.selfVo.shipGrade + 1 }),
    "等级+10": () => changeTestPlayer({ shipGrade: DC.selfVo.shipGrade + 10 }),
    "头衔+1": () => changeTestPlayer({ cLv: DC.selfVo.cLv + 1 }),
    "章节+1": () => skipChapters(1),
    "章节+5": () => skipChapters(5),
    加满货币: () => changeTestPlayer({ stock: { GOLD: 99_999, MONEY: 9_999_999, POWER: 999 } }),
    // The amounts are totals, not additions: 0 empties a currency.
    清空货币: () => changeTestPlayer({ stock: { GOLD: 0, MONEY: 0, POWER: 0 } }),
    运营页面: () => GM_Ctr.ins.openPage(),
    重新登录: PlusUtils.reload,
  },
  时间: {
    "+10分钟": () => skipTime(600),
    "+1小时": () => skipTime(SECONDS_PER_HOUR),
    "+6小时": () => skipTime(6 * SECONDS_PER_HOUR),
    "+1天": () => skipTime(SECONDS_PER_DAY),
    到下一天: skipToNextDay,
    到下一周: skipToNextWeek,
  },
  战斗: fightTrials,
  开启: {
    点亮红点: () => lightDots(1),
    熄灭红点: () => lightDots(0),
    开启窗口: () => VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Mail),
    未开启: tellWhyClosed,
  },
  提示: {
    确认框: ask,
    通知框: () =>
      showTips(EventName.TIPS_SELECT_VIEW, { type: 1, context: "灯还亮着，门已带上。" }),
    奖励清单: () =>
      showTips(EventName.TIPS_ITEM_VIEW, {
        context: "旅途结束，带回了这些",
        reward: [
          ["GOLD", 120],
          [ITEM.ore, 2],
        ],
      }),
    货币: () => FGUITipsManager.ins.showVQTips("GOLD", { isSelf: true }),
    可用道具: () => withStock(ITEM.usable, 10, showOwn),
    自选箱: () => withStock(ITEM.choiceBox, 10, showOwn),
    // The tip for composing needs fragments in the bag, so `withStock` sees to 200 of them before
    // it is shown.
    碎片合成: () =>
      withStock(ITEM.fragment, 200, (id) => showTips(EventName.TIPS_FRAGMENT_COMPOSE_VIEW, { id })),
    装备: () => {
      // `at(0)` gives undefined for an empty bag. The tip then falls back to a fixed id and has no
      // piece of the player's own to show.
      const equip = DC.selfVo.bagData.equipArr.at(0);
      FGUITipsManager.ins.showVQTips(equip?.cfgId ?? 402150, { equip });
    },
    灵兽: detailsOf(10104),
    徽章: detailsOf(25),
    魂灯: detailsOf(5703),
    时装: detailsOf(7005),
    技能: () => showTips(EventName.VQ_SKILL_DESC_TIP, { skillId: 10101, lv: 2 }),
    // Asks for the player's own name, so the card can be tried without anybody else.
    玩家名片: () => OtherPlayerMgr.ins.getOtherInfo(DC.selfVo.username),
  },
  弹窗: {
    弹弓: () => FilpDebug.openView(),
    // Seven entries here and thirty below, to see the same window with a short and with a long
    // list.
    少量奖励: () => popUp(PopupType.Settlement, sampleRewards(7)),
    大量奖励: () => popUp(PopupType.Settlement, sampleRewards(30)),
    珍品亮相: () => FloatEffect.addItemsToCFloats([{ id: ITEM.showpiece, num: 1 }]),
    剧情对白: () => popUp(PopupType.VQDialog, 8102),
    探宝发现: () => popUp(PopupType.VQGetFunc, 2),
    福缘: () => popUp(PopupType.VQGetFuyuan, 1),
    升级: () => popUp(PopupType.VQRoleLvUp, sampleLevelUp(30)),
    // All three are sent in one go, with no wait between them, to try how popups follow each
    // other.
    连弹三个: () => {
      popUp(PopupType.Settlement, sampleRewards(3));
      popUp(PopupType.VQGetFuyuan, 1);
      popUp(PopupType.VQDialog, 2901);
    },
    找回经验: () => VQResRecoveryCtrl.ins.open("exp", sampleRecovery()),
    找回资源: () => VQResRecoveryCtrl.ins.open("play", sampleRecovery()),
  },
  飘字: {
    文字: () => FloatEffect.upItems("体力不足"),
    获得: () => FloatEffect.upItems2WithInv(sampleRewards(4)),
    暴击: () => {
      // Three floats in a row, of which only the middle one is critical: 320, 960, 320.
      for (const isCrit of [false, true, false])
        FloatEffect.upItems3("MONEY", isCrit ? 960 : 320, 0, 2, { pos: at(0.5, 0.6), isCrit });
    },
    飞入背包: () => VQFlyMgr.inst.letItemFly(sampleRewards(4)),
    飞向中央: () => VQFlyMgr.inst.flyHangUp(ITEM.ore, at(0.2, 0.8), uiRoot, 100),
    一把星星: () => VQFlyMgr.inst.flyAny(STAR, at(0.5, 0.6), at(0.8, 0.1), 12, 200),
    直线: () => VQFlyMgr.inst.flyLinear(at(0.2, 0.7), at(0.8, 0.3), uiRoot, STAR),
    弧线: () => VQFlyMgr.inst.flyBezier(at(0.2, 0.6), at(0.8, 0.6), uiRoot, STAR),
    光尾: () => {
      const [from, to] = [at(0.2, 0.7), at(0.8, 0.3)];
      VQParticlesFly2Comp.playParticles(from.x, from.y, to.x, to.y, uiRoot);
    },
  },
};

/** A point of the stage, by parts of its sides. */
function at(x: number, y: number): { x: number; y: number } {
  // On a stage of 1000 by 2000, `at(0.5, 0.6)` is the point 500, 1200. The size is read at each
  // call, so the points follow a stage that has changed since.
  return { x: stage.width * x, y: stage.height * y };
}

/**
 * `data` is unknown to the compiler, so nothing checks that it fits the type. Each caller must
 * hand over what the popup of that type expects: an id for some, a whole record for others.
 */
function popUp(type: PopupType, data: unknown): void {
  E.ins.event(EventName.START_POPUP, [type, data]);
}

/** Only the leaves that nobody counts, so that the true dots stay true. */
function lightDots(count: number): void {
  for (const node of VQReddotManager.ins.nodeDic.values()) {
    // A node is borrowed if it has no children and no count set by others. This comes before the
    // check below, so that a node borrowed just now is set in the same round.
    if (node.childs.size === 0 && !node.isSetCount) borrowedDots.add(node);
    // Borrowed nodes are set whatever they look like by now, so a call with 0 puts out those that
    // a call with 1 has lit.
    if (borrowedDots.has(node)) node.setCount(count);
  }
}

function tellWhyClosed(): void {
  // Takes the first function in the order of the table that is still closed for this player, so
  // the hint changes as functions open.
  const closed = VQFunctionOpenTbl.getAllCfg().find(({ id }) => !VQFunctionOpenMgr.ins.isOpen(id));
  VQFunctionOpenMgr.showNotOpenHint(closed);
}

function showTips<Event extends TipsEvent>(event: Event, fields: Partial<TipsRecord<Event>>): void {
  // `Object.assign` gives back the record it has filled, so `show` is called on the record itself.
  // Fields that are not named keep what `getData` gave them. The type parameter ties the fields to
  // the event, so a field of another tip does not compile.
  Object.assign(FGUITipsManager.ins.getData(event), fields).show();
}

function ask(): void {
  const dontShowWarnType = WarnLayerEm.DailyShop;
  // Once the tester has chosen not to be asked again, the question is not put. The notice says so,
  // or the button would seem to do nothing.
  if (!DontShowWarnMgr.inst.isLayerNeedShow(dontShowWarnType))
    return FloatEffect.upItems("今天不再问了");
  showTips(EventName.TIPS_SELECT_VIEW, {
    context: "要把这盏灯留到天亮吗？",
    dontShowWarnType,
    // Makes the confirmation visible, as the answer has no other effect here.
    btnConfirmHandle: () => FloatEffect.upItems("点了确定"),
  });
}

function detailsOf(key: ItemKey): () => void {
  // Wrapped in a function, so that building the table of trials opens no tip; the tip is looked up
  // at the tap.
  return () => FGUITipsManager.ins.showVQTips(key);
}

function showOwn(id: number): void {
  FGUITipsManager.ins.showVQTips(id, { isSelf: true });
}

/** So that the tip's button really works. The stock comes by the socket, maybe after the answer. */
async function withStock(id: number, count: number, show: (id: number) => void): Promise<void> {
  // With enough in the bag the tip opens at once, and the server is not asked.
  if (DC.getItemCostNum(id) >= count) return show(id);
  const onStock = () => show(id);
  // Listens before asking, since the stock may come before the answer and would then be missed.
  // `onStock` is both the handler and the caller, so that this one listener can be taken away by
  // itself.
  E.ins.once(EventName.UPDATE_BAG, onStock, onStock);
  // The request names the whole count: with 3 in the bag and 10 wanted it says 10, not 7. After a
  // refusal the listener has to go, or the next change of the bag, whatever its cause, would open
  // the tip.
  if (!(await changeTestPlayer({ stock: { [id]: count } }))) E.ins.offAllCaller(onStock);
}
