/** The windows that can be opened by themselves, and what they say. */
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import type { ViewName } from "../client/look/frame/viewTypes";
import { FGUIManager, type FUIBase, type UIInfo } from "../client/src/manager/FGUI";
import { allViews } from "../client/src/manager/FGUI/UINameConst";
import { ActivityPage } from "../client/src/module/VQActivity/page/ActivityPage";
import { VQActivityManager } from "../client/src/module/VQActivity/VQActivityManager";
import { chance, findNodes, type ScrollPane, textsOnScreen } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { sampleArgs } from "./sampleArgs";
import type { RunningGame } from "./startGame";

export type Window = UIInfo<FUIBase>;

/** So many stand open at a time. */
export const TOGETHER = 40;
export const OPENING_MS = 500;
/** A new window hears somebody who taps one button after the other. */
export const HEARING_MS = 700;
export const STANDING_MS = 2500;
/** Something goes on by itself in them, as a duel, or they open where something waits and stay there. */
const LIVELY = [
  ...[
    "VQArenaViewNew",
    "VQArenaSettlementCardView",
    "VQGambleStoneBarrageView",
    "VQGambleStoneView",
    "VQGetRewardView",
  ],
  ...["VQTeamChapterInvitationListView", "VQPresentTabView", "VQMapViewNew"],
  ...["VQRoyalCemeteryView", "PartnerMainView", "VQRestrictAreaMainViewKey"],
  ...["VQHQHunHuanView", "VQMainCampsiteView", "VQHookView", "VQWaBaoView"],
];

const argsOf = ({ uiName }: Window) => sampleArgs[uiName as ViewName];
const activityOf = ({ uiName }: Window) => VQActivityManager.ins.getNodeByPage(uiName);

/** Those that need no arguments or have a sample of them, and the pages of the activities that run. */
export async function openable(): Promise<Window[]> {
  const found: Window[] = [];
  for (const window of Object.values<Window>(allViews)) {
    const kind = await window.view?.();
    if (!kind || FGUIManager.ins.getPanel(window.uiName)) continue;
    const isPage = kind.prototype instanceof ActivityPage;
    if (LIVELY.includes(window.uiName)) continue;
    const isPlain = kind.prototype.onEnable.length === 0 || argsOf(window);
    if (isPlain && (!isPage || activityOf(window))) found.push(window);
  }
  // WINDOWS=VQMail looks at those only.
  const some = new RegExp(process.env.WINDOWS ?? "");
  return found.filter(({ uiName }) => some.test(uiName));
}

export async function open(window: Window, ms: number): Promise<void> {
  chance.seed(1);
  const activity = activityOf(window);
  if (activity) VQActivityManager.ins.openPage(activity);
  else FGUIManager.ins.createOrOpenPanel2(window, { args: argsOf(window)?.() });
  await play(ms, LONG_FRAME_MS);
}

export const close = ({ uiName }: Window): void => FGUIManager.ins.closePanel(uiName);

/**
 * From the top, wherever it has been scrolled to. One that has closed itself says nothing. Countdowns go
 * on, what has been looked at is no longer new, the purse is that of the topmost window, a celebration tells
 * what has made the player stronger as it stands there, and the dog speaks in passing.
 */
export function wordsOf({ uiName }: Window): string[] {
  const ui = FGUIManager.ins.getActivePanel(uiName)?.ui;
  if (!ui) return [];
  for (const part of findNodes(() => true, ui)) {
    if (part.name === "top") part.visible = false;
    (part as { scrollPane?: ScrollPane }).scrollPane?.scrollTo(() => ({ x: 0, y: 0 }));
  }
  return textsOnScreen(ui)
    .filter((text) => !/^(新(灵宝)?|战力 [+-].*|（汪。.*)$/.test(text))
    .map(withoutTimes);
}

export const withoutTimes = (text: string): string =>
  text.replace(/\d+ ?(小时|[天分秒s:：])[\d:：天小时分钟秒]*/g, timeSign);

/** One that has run out and stands there is no running one. */
const timeSign = (time: string): string => (/[1-9]/.test(time) ? "#" : "0");

export const isBack = ({ player }: RunningGame) =>
  player.connection && !GameSocketManager.ins.isReconnecting;
