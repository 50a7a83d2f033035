/*
 * Plays the walk from the node the player last saw to a target node, then closes itself. onEnable
 * unpacks the target, notes it as travelled and has readyAni set the scene as the player knew it.
 * letsPlay then walks the path stop by stop, opening areas, moving the head and telling stories,
 * with one promise awaited after another. What is still to be revealed is kept in the visibility
 * of the points and nodes: readyAni hides them, and the walk reads and sets it.
 */
import { Ease, timer, tweenMs, type UIObject, type Transition } from "../../../../engine";
import { UI_VQMapViewNew } from "../../../res/ui/VQMap";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQBigMapInfoTbl, VQChapterMapTbl } from "../../tbl";
import { holdPopups } from "../popup/besidePopups";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { BOSS_NODE, NODES_A_MAP, NodeState, Road, type Stop } from "./Road";
import { noteTravel, travelledNode } from "./travelled";

const REVEAL_MS = 500;
/** The map is seen this long before it closes. */
const LINGER_MS = 1000;

/**
 * The travel to a node. Every step waits on a timer, a tween or a listener of the view's, so a
 * close ends the sequence where it is. A tap is the way out.
 */
export class VQMapViewNew extends FUIBase<UI_VQMapViewNew> {
  static override ui = UI_VQMapViewNew;
  override blockOther = true;

  mapId = 0;
  toNodeIdx = 0;
  /** The area that opens in this travel; -1 for none. */
  playAreaIdx = -1;

  /**
   * The default is node 0 of land 1: nothing is walked, and the view closes after the linger.
   */
  override onEnable(target = NODES_A_MAP): void {
    // With 100 nodes a map, 105 is land 1, node 5.
    this.mapId = Math.floor(target / NODES_A_MAP);
    this.toNodeIdx = target % NODES_A_MAP;
    const info = VQBigMapInfoTbl.getCfg(this.mapId);
    if (!info) return this.close();
    holdPopups(this);
    const road = new Road(this.ui, info);
    // Negative when the last travel ended in an earlier land: 105 seen from land 2 is -95, which
    // the next line raises to 0.
    const last = travelledNode() - this.mapId * NODES_A_MAP;
    // Never beyond the goal: last 3 and goal 5 start at 3, last 7 and goal 5 start at 5. With goal
    // 0 the player's last node is taken as it is.
    const from = Math.max(0, Math.min(last, this.toNodeIdx || last));
    // Has to come after travelledNode() is read above, or the walk would start at its goal. Noting
    // it before the animation means that a travel cut short isn't played again.
    noteTravel(target);
    this.readyAni(road, from);
    this.ui.m_mapCon.scrollPane.touchEffect = false;
    this.ui.onClick(this, this.onClosePanel);
    if (this.toNodeIdx > 0) void this.letsPlay(road, from);
    else timer.once(LINGER_MS, this, this.onClosePanel);
  }

  showDialog(dialogId: number): Promise<void> {
    return new Promise((resolve) => {
      // Listens before the dialog is started, so that its end can't be missed.
      E.ins.once(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, () => resolve());
      DialogCtrl.ins.showNow(dialogId, true, true);
    });
  }

  /** It plays once. */
  protected override redraw(): void {}

  /** `from` is the node that the player has been at; 0 in a new land. */
  private readyAni(road: Road, from: number): void {
    // The area of the last stop up to this node, which needs the stops in ascending order. Node 0
    // lies before them and gives -1.
    const areaAt = (nodeId: number) =>
      road.stops.findLast(({ row }) => row.nodeId <= nodeId)?.areaIdx ?? -1;
    const [lastKnown, lastShown] = [areaAt(from), areaAt(Math.max(from, this.toNodeIdx))];
    // Names the furthest area if several open: a walk from 0 to a node in area 1 opens areas 0 and
    // 1 and holds 1.
    this.playAreaIdx = lastShown > lastKnown ? lastShown : -1;
    road.standAt(from + 1);
    road.areas.forEach(({ area, line }, idx) => {
      area.visible = line.visible = idx <= lastShown;
      // Areas about to open are visible but fully transparent, so that fadeIn has only the alpha
      // to raise.
      area.alpha = line.alpha = Number(idx <= lastKnown);
    });
    for (const { areaIdx, node, point, row } of road.stops) {
      // A hidden point is the sign by which playHeadMove knows that an area has still to be
      // opened.
      point.visible = areaIdx <= lastKnown;
      node.visible =
        point.visible &&
        (node.m_c1.selectedIndex === NodeState.Passed || row.nodeType === BOSS_NODE);
    }
    // Hidden until the first stop's area is there; playHeadMove brings it back.
    road.mapUI.m_head.visible = false;
    road.lookAt((road.stops.at(Math.max(0, from - 1)) ?? road.stops[0]).pos);
  }

  private async letsPlay(road: Road, from: number): Promise<void> {
    // Starts with the stop the player stands on: from 3 to 5 takes nodes 3, 4 and 5. In a new
    // land, from 0, it begins at node 1.
    const path = road.stops.slice(Math.max(0, from - 1), this.toNodeIdx);
    await this.playHeadMove(road, path, from);
    const goal = path.at(-1);
    if (goal) goal.point.m_eff.selectedIndex = 1;
    timer.once(LINGER_MS, this, this.onClosePanel);
  }

  /** Stop by stop; each that is new to the player tells its stories. */
  private async playHeadMove(road: Road, path: Stop[], from: number): Promise<void> {
    for (const [at, stop] of path.entries()) {
      // Opening an area shows all its points, so the next stops in it pass this check.
      if (!stop.point.visible) await this.playShowArea(road, stop.areaIdx);
      this.ui.m_chapter.text =
        VQChapterMapTbl.getCfgsByLand(this.mapId).at(stop.areaIdx)?.name ?? "";
      road.mapUI.m_head.visible = true;
      // The first stop has none before it and moves onto itself, which takes no time but sets the
      // head down.
      await this.headMove(road, path[at - 1] ?? stop, stop);
      road.standAt(stop.row.nodeId);
      this.ui.m_words.text = stop.row.desc;
      if (!stop.node.visible) await this.playNodeAppear(stop);
      // The starting stop has told its stories on an earlier travel.
      if (stop.row.nodeId <= from) continue;
      // One after the other, each waiting for the last to end; empty fields are skipped.
      for (const dialog of [stop.row.dialog1, stop.row.dialog2, stop.row.dialog3])
        if (dialog) await this.showDialog(dialog);
    }
  }

  /** The light, the line, the points, and the boss at their end. */
  private async playShowArea(road: Road, areaIdx: number): Promise<void> {
    const shown = road.areas.at(areaIdx);
    if (shown) {
      await this.fadeIn(shown.area);
      shown.line.alpha = 1;
    }
    for (const stop of road.stops.filter((one) => one.areaIdx === areaIdx)) {
      await this.playPointAppear(stop);
      // The boss shows with its area, before the head gets there, so playHeadMove finds its node
      // visible and doesn't reveal it twice.
      if (stop.row.nodeType === BOSS_NODE) await this.playNodeAppear(stop);
    }
  }

  private playPointAppear({ point }: Stop): Promise<void> {
    point.visible = true;
    return played(point.m_t0);
  }

  private async playNodeAppear({ node, row }: Stop): Promise<void> {
    node.visible = true;
    // Type 0 plays m_t0 and type 1 m_t1; for another type the node just stands there and the walk
    // goes on.
    const transition = [node.m_t0, node.m_t1].at(row.nodeType);
    if (transition) await played(transition);
  }

  private fadeIn(object: UIObject): Promise<void> {
    return new Promise((onComplete) =>
      tweenMs.to(object, { alpha: 1 }, REVEAL_MS, { ease: Ease.backIn, owner: this, onComplete }),
    );
  }

  private headMove(road: Road, { pos: from, headX }: Stop, { pos: to, headX: goalX }: Stop) {
    // A copy for the tween to change; the stop's own position stays as it is.
    const at = { ...from, headX };
    // moveSpeed is distance per second: 300 at a speed of 150 takes 2000 ms.
    const ms = (Math.hypot(to.x - from.x, to.y - from.y) / road.info.moveSpeed) * 1000;
    const onUpdate = () => {
      road.putHead(at);
      road.lookAt(at);
    };
    // Puts head and map at the start at once, without waiting for the tween's first update.
    onUpdate();
    return new Promise<void>((onComplete) =>
      tweenMs.to(at, { ...to, headX: goalX }, ms, {
        ease: Ease.linear,
        owner: this,
        onUpdate,
        onComplete,
      }),
    );
  }
}

const played = (transition: Transition) =>
  new Promise<void>((done) => transition.play(() => done()));
