/** Plays the boxes and doors that stand on the way of the exploration, as a finger does. */
import type { BoxItem } from "../client/res/ui/VQMiniGame1";
import type { RoundItem } from "../client/res/ui/VQMiniGame2";
import { FGUIManager, type FUIBase, UINameConst } from "../client/src/manager/FGUI";
import type { VQMiniGameConnectView } from "../client/src/module/VQMiniGameConnect/VQMiniGameConnectView";
import type { VQOpenTheDoorView } from "../client/src/module/VQMiniGameConnect/VQOpenTheDoorView";
import { type PointLike, stage, tap, type UIObject } from "../engine";

/** Does the next thing in the game that he sees. False while none is open, or a page lies over it. */
export function playWayside(): boolean {
  const box = seen(FGUIManager.ins.getActivePanel(UINameConst.VQMiniGameConnectView.uiName));
  const door = seen(FGUIManager.ins.getActivePanel(UINameConst.VQOpenTheDoorView.uiName));
  if (door) tapNextKey(door);
  else if (box?.ui.m_content.m_state.selectedPage === "put") tap(box.ui.m_content.m_box);
  else if (box) trace(pointsOf(box).slice(litPointOf(box)));
  return Boolean(box ?? door);
}

const seen = <View extends FUIBase>(view: View | null | undefined): View | undefined =>
  view?.ui.isShowing ? view : undefined;

/** The points of the figure in their order, where a finger finds them. */
export const pointsOf = (box: VQMiniGameConnectView): PointLike[] =>
  itemsOf(box).map((point) => point.localToGlobal(point.width / 2, point.height / 2));

/** The box may have begun by itself. The stroke goes on from the point that calls. */
const litPointOf = (box: VQMiniGameConnectView): number =>
  Math.max(
    0,
    itemsOf(box).findIndex(({ m_highlight }) => m_highlight.visible),
  );

function itemsOf({ ui }: VQMiniGameConnectView): RoundItem[] {
  const [figure] = ui.m_content.m_panel.m_figure.children;
  return figure.children.filter(({ name }) => name.startsWith("point_")) as RoundItem[];
}

/** One stroke over all these places. */
export function trace(way: readonly PointLike[]): void {
  const [first, last] = [way[0], way.at(-1)!];
  stage.input.press(first.x, first.y);
  for (const [at, to] of way.entries()) {
    const from = way[Math.max(0, at - 1)];
    for (const part of [0.25, 0.5, 0.75, 1])
      stage.input.move(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
  }
  stage.input.release(last.x, last.y);
}

/** Taps the first key whose keyhole is open. False once there is none. */
export function tapNextKey({ ui }: VQOpenTheDoorView): boolean {
  const waiting = (ui.m_door.m_root.children as BoxItem[]).filter(
    ({ m_state }) => m_state.selectedPage !== "used",
  );
  const next = waiting.findIndex(({ m_state }) => m_state.selectedPage === "open");
  const key = ui.m_keys.children.at(next) as UIObject | undefined;
  if (next < 0 || !key) return false;
  tap(key);
  return true;
}
