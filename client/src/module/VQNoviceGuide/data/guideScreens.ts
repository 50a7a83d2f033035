/** What the guides and the task pointer see of the screen. */
import {
  canTap,
  clock,
  type DisplayNode,
  findNodes,
  stage,
  UIComponent,
  UIList,
  type UIObject,
} from "../../../../../engine";
import { GameSocketManager } from "../../../../loginmodule/manager/GameSocketManager";
import { TabButton } from "../../../../res/ui/VQCommon";
import { game } from "../../../game";
import { isBusy } from "../../../manager/busy";
import { FGUIManager, type FUIBase, UINameConst } from "../../../manager/FGUI";
import { WorldObjectMgr } from "../../fakeWorld/worldObject/WorldObjectMgr";
import { PopupCtrl } from "../../popup/PopupCtrl";

/** So long a row waits for a view or a control that does not come. */
export const PATIENCE_SECONDS = 10;
/** A frame that covers more is the first after an absence. */
const LONGEST_FRAME_MS = 1000;

/** A sheet's `novice_value`: a control's name, for a list the cell, and the name of what lies in it. */
export type ControlName = readonly (string | number)[];

/** A window, or the tab page of that name in its window. */
export interface GuideScreen {
  view: FUIBase;
  root: UIComponent;
}

export function findScreen(sceneName: string): GuideScreen | undefined {
  const windows = FGUIManager.ins;
  for (const name of windows.pageNameOrderList.toReversed()) {
    const view = windows.getActivePanel(name);
    const root = name === sceneName ? view?.ui : view && checkPageView(view, sceneName);
    if (view && root) return { view, root };
  }
  return undefined;
}

/** The page of that name, if the view is a window with tabs and shows it. */
function checkPageView({ ui }: FUIBase, pageName: string): UIComponent | undefined {
  const holder = ui.getChild("loadPos");
  const page = holder && findNodes(({ name }) => name === pageName, holder).at(0);
  return page instanceof UIComponent ? page : undefined;
}

/** The members of that name at any depth, the outermost first. */
export function membersNamed(root: UIComponent, name: string): UIObject[] {
  const found = new Set<UIObject>();
  const nodes: DisplayNode[] = [root];
  for (const node of nodes) {
    const member = node instanceof UIComponent && node.getChild(name);
    if (member) found.add(member);
    nodes.push(...node.children);
  }
  return [...found];
}

function usable(root: UIComponent, name: string | number): UIObject | undefined {
  return membersNamed(root, String(name)).find((one) => one.isShowing && one.enabled);
}

/** The control, if it is shown and takes taps; and the list whose cell it is. */
export function findControl(
  root: UIComponent,
  [name, cell, part]: ControlName,
): { target: UIObject; list?: UIList } | undefined {
  const member = usable(root, name);
  if (!(member instanceof UIList) || cell === undefined) return member && { target: member };
  const row = member.cellAt(Number(cell));
  const target = part !== undefined && row instanceof UIComponent ? usable(row, part) : row;
  return target && { target, list: member };
}

/** It is there, or will be as soon as its list is drawn: a row beyond the last one never will. */
export const hasControl = (root: UIComponent, [name, cell = 0]: ControlName): boolean =>
  membersNamed(root, String(name)).some(
    (member) => !(member instanceof UIList) || member.numItems > Number(cell),
  );

/** Nothing lies over it, and no window is on its way in. */
export function isReachable(target: UIObject): boolean {
  return !target.isDisposed && target.enabled && canTap(target);
}

/** The explore button: while he explores by himself a tap on it would end that. */
const STOPS_EXPLORING = "m_tanbao";

/** A tap on it is not refused, as one on a grey control or a locked tab is, and ends nothing. */
export function isOfUse(target: UIObject): boolean {
  const stops = target.name === STOPS_EXPLORING && (game.VQAutoExploreMgr?.ins.isOpen ?? false);
  return !target.grayed && !(target instanceof TabButton && target.isLocked) && !stops;
}

/** The bottom bar is on top together with the main screen. */
export function isOnTop(sceneName: string): boolean {
  const { VQMainBottomView, VQMainView } = UINameConst;
  const page = sceneName === VQMainBottomView.uiName ? VQMainView.uiName : sceneName;
  return findScreen(page)?.view.ui.name === FGUIManager.ins.topPageName;
}

/**
 * No fight, story, popup or loading screen has the player's attention, and the line is up. For a guide
 * that `holdsPopups` back only the one that shows counts: it would wait for the others for ever.
 */
export function isCalm(holdsPopups = false): boolean {
  return (
    !GameSocketManager.ins.isCatchingUp &&
    !isBusy("story", "dungeon", "fight", "run", "hall", "scene") &&
    !(holdsPopups ? PopupCtrl.ins.isShowing : PopupCtrl.ins.isBusy) &&
    !FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)
  );
}

/** Nobody looks, or nobody has until this frame: what is awaited has had no time to come. */
export function hasBeenAway(): boolean {
  return !stage.pageVisible || clock.delta > LONGEST_FRAME_MS;
}

/** The main screen or its bar. */
export function isOfMain(sceneName: string): boolean {
  const { VQMainView, VQMainBottomView } = UINameConst;
  return sceneName === VQMainView.uiName || sceneName === VQMainBottomView.uiName;
}

/** While the hero walks or fights, a tap on the main screen starts no step. */
export function waitsForHero(sceneName: string): boolean {
  return isOfMain(sceneName) && !WorldObjectMgr.ins._isStepFinish;
}

/** The camp's new buildings rise one after the other, and none can be entered before the last. */
export function waitsForBuildings(sceneName: string): boolean {
  const camp = FGUIManager.ins.getActivePanel(UINameConst.VQMainCampsiteView.uiName);
  return camp?.ui.name === sceneName && !!camp?.ctr.isBuilding;
}
