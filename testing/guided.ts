/** A new player who does what the guide asks of him. */
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { VQNoviceGuideCtrl } from "../client/src/module/VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import {
  canTap,
  findNodes,
  placeOfText,
  stage,
  tap,
  textsOnScreen,
  type UIObject,
} from "../engine";
import { play } from "./bench";

const GLANCE_MS = 300;
const MOST_GLANCES = 900;
const MASK = /mask$/i;
/** The controls that he tries in a window: a boss who has beaten him is fought again. */
const WAYS_ON = [/btn_fight$/, MASK, /btn_(back|close)$/];

/** The control on which the guide's finger lies. */
export function pointedAt(): UIObject | undefined {
  return FGUIManager.ins.getActivePanel(UINameConst.VQGuideView.uiName)?.option.target;
}

/** Taps where the finger is, and between the fingers plays on. Gives the novice rows that have pointed. */
export async function followGuide(isDone: () => boolean): Promise<number[]> {
  const rows: number[] = [];
  for (let glance = 0; !isDone(); glance++) {
    if (glance > MOST_GLANCES)
      throw new Error(`stuck after ${rows}: ${textsOnScreen().join(" | ")}`);
    const target = pointedAt();
    if (target) {
      const { isLeading, executor } = VQNoviceGuideCtrl.ins;
      if (isLeading && executor) rows.push(executor.guideConfig.id);
      tap(target);
    } else playOn();
    await play(GLANCE_MS);
  }
  return rows;
}

/** The way out of a popup, the reward of a task, or the next step. */
function playOn(): void {
  const top = FGUIManager.ins.getActivePanel(FGUIManager.ins.topPageName);
  const main = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);
  if (main && top === main) {
    const button = main.ui.m_midBtns.m_tanbao;
    // He is slower than the guide, and sees its finger before he taps.
    VQNoviceGuideCtrl.ins.checkTrigger();
    if (VQNoviceGuideCtrl.ins.isLeading) return;
    const taskLine = main.ui.m_function.m_task;
    if (taskLine.m_red.visible && canTap(taskLine)) tap(taskLine);
    else if (!VQAutoExploreMgr.ins.isOpen && canTap(button)) tap(button);
    return;
  }
  const wayOn = placeOfText(/^(知道了|继续探宝|确定|跳过)$/);
  if (wayOn) return stage.input.tap(wayOn.x, wayOn.y);
  if (!top || VQNoviceGuideCtrl.ins.executor?.guideConfig.sceneName === top.ui.name) return;
  const ways = VQNoviceGuideCtrl.ins.isLeading ? [MASK] : WAYS_ON;
  const control = ways
    .flatMap((way) => findNodes(({ name }) => way.test(name), top.ui))
    .find((node) => canTap(node));
  if (control) tap(control);
}
