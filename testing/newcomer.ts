/** A new player who does what the guide, the task line and the dots ask of him. */
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, type FUIBase, UINameConst } from "../client/src/manager/FGUI";
import { PopupCtrl } from "../client/src/module/popup/PopupCtrl";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { VQTaskGuideMgr } from "../client/src/module/VQGuide/VQTaskGuideMgr";
import type { VQMainView } from "../client/src/module/VQMain/view/VQMainView";
import { VQNoviceGuideCtrl } from "../client/src/module/VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { VQNoviceGuideData } from "../client/src/module/VQNoviceGuide/data/VQNoviceGuideData";
import { findScreen } from "../client/src/module/VQNoviceGuide/data/guideScreens";
import { single } from "../client/src/single";
import { furthestExploreEvent, VQTaskTbl } from "../client/src/tbl";
import {
  canTap,
  clock,
  type DisplayNode,
  findNodes,
  placeOfText,
  stage,
  tap,
  textsOnScreen,
  UIObject,
} from "../engine";
import { playWayside } from "./wayside";

const BESIDE_WINDOWS_Y = 200;
const MASK = /mask$/i;
const DOT = /^(red|dot|better)$/;
/** The controls that he tries in a window: a boss who has beaten him is fought again. */
const WAYS_ON = [/btn_fight$/, MASK, /btn_(back|close)$/, /^(back|close|backBtn)$/];
/** The jump target of tasks that are done by walking on. */
const EXPLORATION = 1211;
/** So long he looks for a finger where a task has led him. */
const LOOK_ROUND_MS = 2500;
const GLIMPSE_MS = 1200;
/** He looks through his things whenever he has come so many points further. */
const POINTS_BETWEEN_CARE = 4;
/** A dot that stays after so many taps wants something that he does not have. */
const MOST_TAPS = 3;
const MOST_CLAIMS = 20;
/** Who lacks the price of one more fight gives up after so many taps. */
const MOST_FIGHTS = 6;
/** Pages of the bottom bar, which leads back from them. */
const PAGES: readonly string[] = [
  UINameConst.VQMainCampsiteView.uiName,
  UINameConst.VQPlayMain.uiName,
];

/** What he has in mind, until the page is opened anew. */
class Mind {
  readonly begunTasks = new Set<number>();
  looksUntil = 0;
  caredAt = 0;
  /** The entrances that he still wants to look behind. */
  errands: UIObject[] = [];
  /** By the control's name and window. */
  readonly taps = new Map<string, number>();
}

/** The control on which the guide's finger lies. */
export function pointedAt(): UIObject | undefined {
  return FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName)?.option.target;
}

/** One look at the screen, and at most one tap. Gives the novice row whose finger he has followed. */
export function doNext(): number | undefined {
  const target = pointedAt();
  const { _finger, _target } = VQTaskGuideMgr.ins;
  if (target) {
    const { isLeading, executor } = VQNoviceGuideCtrl.ins;
    // A window that has only just come takes no tap yet.
    if (!canTap(target)) return undefined;
    tap(target);
    return isLeading ? executor?.guideConfig.id : undefined;
  }
  if (_finger?.visible && _target && canTap(_target)) tap(_target);
  else playOn();
  return undefined;
}

/** Plays, takes or closes what has come up by itself. False when nothing has. */
export function dealWithPopup(words = /^(替换|穿上|知道了|继续探宝|回擂台|确定|跳过)$/): boolean {
  if (playWayside()) return true;
  const wayOn = placeOfText(words);
  if (wayOn) stage.input.tap(wayOn.x, wayOn.y);
  else if (textsOnScreen(windowBeside()).includes("点击空白处关闭"))
    stage.input.tap(stage.width / 2, BESIDE_WINDOWS_Y);
  else return false;
  return true;
}

/** A page may have come over the window that asks for a tap beside it. */
function windowBeside(): DisplayNode {
  const { defLayer, topLayer } = FGUIManager.ins;
  let node = stage.nodeAt(stage.width / 2, BESIDE_WINDOWS_Y);
  while (node.parent && node.parent !== defLayer && node.parent !== topLayer) node = node.parent;
  return node;
}

/** The way out of a popup, the reward of a task, or the next step. */
function playOn(): void {
  if (dealWithPopup()) return;
  const top = FGUIManager.ins.getActivePanel(FGUIManager.ins.topPageName);
  const main = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);
  const guide = VQNoviceGuideCtrl.ins;
  if (main && top === main) return walkOn(main);
  const fight = guide.isLeading ? null : placeOfText(/^挑战$/);
  const fightsKey = `${FGUIManager.ins.topPageName} fights`;
  const fights = single(Mind).taps.get(fightsKey) ?? 0;
  if (fight && fights < MOST_FIGHTS) {
    single(Mind).taps.set(fightsKey, fights + 1);
    return stage.input.tap(fight.x, fight.y);
  }
  // Also on a tab page the finger comes a moment after the window.
  const guided = guide.executor && findScreen(guide.executor.guideConfig.sceneName);
  if (!top || guided?.view === top) return;
  const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName);
  const calling = guide.isLeading ? undefined : findCalling(top);
  if (calling) {
    single(Mind).looksUntil = clock.elapsed + GLIMPSE_MS;
    return tap(calling);
  }
  if (!guide.isLeading && !PAGES.includes(top.ui.name) && tapClaim(top)) return;
  if (clock.elapsed < single(Mind).looksUntil) return;
  const isPage = PAGES.includes(top.ui.name);
  if (isPage && !guide.isLeading && bar && canTap(bar.ui.m_worldBtn)) return tap(bar.ui.m_worldBtn);
  // What the guide has opened stays; an offer that came in between does not.
  const ways = guide.isLeading && !PopupCtrl.ins.isBusy ? [MASK] : WAYS_ON;
  const [control] = ways
    .flatMap((way) => findNodes(({ name }) => way.test(name), top.ui))
    .filter((node) => canTap(node))
    .sort((a, b) => tapsOn(a, top) - tapsOn(b, top));
  if (!control) return;
  countTap(control, top);
  tap(control);
}

function walkOn(main: VQMainView): void {
  const mind = single(Mind);
  const button = main.ui.m_midBtns.m_tanbao;
  if ([...VQNoviceGuideData.running].some((guide) => guide.isLeading)) return;
  const openMenu = findNodes(({ name }) => name === "closeBtn", main.ui).find((node) =>
    canTap(node),
  );
  if (openMenu) return tap(openMenu);
  const taskLine = main.ui.m_function.m_task;
  if (canTap(taskLine) && (taskLine.m_red.visible || isNewDeed())) return tap(taskLine);
  const event = furthestExploreEvent(DC.selfVo);
  const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName);
  if (event >= mind.caredAt + POINTS_BETWEEN_CARE && bar && canTap(button)) {
    mind.caredAt = event;
    mind.taps.clear();
    mind.errands = [main.ui.m_midBtns.m_btn_equip_detail, bar.ui.m_petBtn];
  }
  const errand = mind.errands.shift();
  if (errand && canTap(errand)) {
    mind.looksUntil = clock.elapsed + GLIMPSE_MS;
    return tap(errand);
  }
  if (!VQAutoExploreMgr.ins.isOpen && canTap(button)) tap(button);
}

/** A main task that asks for more than the next steps, and has not led him to its place yet. */
function isNewDeed(): boolean {
  const mind = single(Mind);
  const { curId } = DC.selfVo.newTask;
  const isWalk = VQTaskTbl.getCfg(curId)?.direction === EXPLORATION;
  if (isWalk || mind.begunTasks.has(curId)) return false;
  mind.begunTasks.add(curId);
  mind.looksUntil = clock.elapsed + LOOK_ROUND_MS;
  return true;
}

/** The control in the window that a lit dot lies on. */
function findCalling(window: FUIBase): UIObject | undefined {
  const { ui } = window;
  for (const dot of findNodes(({ name }) => DOT.test(name), ui)) {
    if (!(dot instanceof UIObject) || !dot.isShowing) continue;
    let owner: DisplayNode | null | undefined = dot.parent;
    while (owner && owner !== ui && !(owner instanceof UIObject && canTap(owner)))
      owner = owner.parent;
    if (!(owner instanceof UIObject) || owner === ui) continue;
    if (tapsOn(owner, window) < MOST_TAPS) {
      countTap(owner, window);
      return owner;
    }
  }
  return undefined;
}

function tapClaim({ ui }: FUIBase): boolean {
  const mind = single(Mind);
  const key = `${ui.name} claims`;
  const claims = mind.taps.get(key) ?? 0;
  const place = placeOfText(/^(一键领取|领取|收取|送出去)$/);
  if (!place || claims >= MOST_CLAIMS) return false;
  mind.taps.set(key, claims + 1);
  stage.input.tap(place.x, place.y);
  return true;
}

const keyOf = (node: DisplayNode, { ui }: FUIBase): string =>
  `${ui.name} ${node.name} ${node.parent?.children.indexOf(node)}`;

const tapsOn = (node: DisplayNode, window: FUIBase): number =>
  single(Mind).taps.get(keyOf(node, window)) ?? 0;

function countTap(node: DisplayNode, window: FUIBase): void {
  single(Mind).taps.set(keyOf(node, window), tapsOn(node, window) + 1);
}
