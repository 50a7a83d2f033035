import { type DisplayNode, NodeEvent, type Pointer, releaseOwner } from "../../../../engine";
import { TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import type { PlatformData, TeamPlatform } from "../../../res/ui/VQTeamForm";
import { SoundUtils } from "../../manager/SoundUtils";
import { liftOut } from "../../tools/liftOut";
import type { VQTeamForm } from "./VQTeamForm";

const [PET, HERO] = [0, 1];
const NONE = -1;

interface Spot {
  x: number;
  y: number;
}

/**
 * Makes taps and drags of the presses on a team's platforms. It changes nothing itself: the owner
 * asks the server, whose answer redraws the form.
 */
export class VQTeamFormDragger {
  /** Off: nothing is lifted. */
  dragable = true;
  /** A dragged hero takes his whole group along: the leader may do that. */
  switchGroup = false;
  /** How many groups there are: a free column takes none where a team has fewer members. */
  groups = 3;
  downIdx = NONE;
  /** The press may move a unit within the own group. */
  moveRow = false;
  /** The press may move a whole group. */
  moveCol = false;
  /** The press has become a drag. */
  isMove = false;
  lastX = 0;
  lastY = 0;
  dragSk: DisplayNode | undefined = undefined;
  /** The highlighted target. */
  moveInIdx = NONE;

  switchGroupHandler: ((fromGroupIdx: number, toGroupIdx: number) => void) | undefined = undefined;
  switchPosHandler: ((fromTblIdx: number, toTblIdx: number) => void) | undefined = undefined;
  tblClickHandler: ((data: PlatformData) => void) | undefined = undefined;

  private readonly _dragArea: DisplayNode;
  /** The finger whose gesture is under way; others are not heard meanwhile. */
  private finger: number | undefined = undefined;

  constructor(readonly form: VQTeamForm) {
    this._dragArea = form.ui.m_dragArea;
  }

  /** To be called after every change of the platforms: each takes presses by what it shows now. */
  resetTblMouse(): void {
    this.form.tbls.forEach((tbl, tblIdx) => {
      const isOwn = this.form.tblIdxInGroup(tblIdx, this.form.myGroupIdx);
      const takesPresses =
        tbl.data !== undefined && tbl.m_spine.visible && (isOwn || tbl.data.pos === TEAM_SLOT_HERO);
      tbl.m_label.touchable = takesPresses;
      for (const part of [tbl.m_spine, tbl.m_label]) {
        part.off(NodeEvent.DOWN, this, this.onSpineMouseDown);
        if (takesPresses) part.on(NodeEvent.DOWN, this, this.onSpineMouseDown, [tblIdx]);
      }
    });
  }

  /** With `checkSpineRect`, the lower half of a figure counts as its platform. */
  getTouchTblIdx(stageX: number, stageY: number, checkSpineRect = false): number {
    return this.form.tbls.findIndex((tbl) => {
      const spot = tbl.globalToLocal(stageX, stageY);
      const { visible, x, y, width, height } = tbl.m_spine;
      const isOnFigure =
        checkSpineRect &&
        visible &&
        spot.x >= x &&
        spot.x <= x + width &&
        spot.y >= y + height / 2 &&
        spot.y <= y + height;
      return isOnFigure || this.tblContainsPoint(tbl, spot);
    });
  }

  /** The corners lie clockwise, so every edge has the floor on the same side. */
  tblContainsPoint(tbl: TeamPlatform, local: Spot): boolean {
    const corners = [tbl.m_point0, tbl.m_point1, tbl.m_point2, tbl.m_point3];
    return corners.every((corner, at) => leftOfLine(local, corner, corners[(at + 1) % 4]) >= 0);
  }

  onSpineMouseDown(tblIdx: number, evt: Pointer): void {
    if (this.finger !== undefined) return;
    const kind = this.form.getTbl(tblIdx).m_c4.selectedIndex;
    this.downIdx = tblIdx;
    this.moveRow =
      kind === PET || (kind === HERO && this.form.tblIdxInGroup(tblIdx, this.form.myGroupIdx));
    this.moveCol = kind === HERO && this.switchGroup;
    this.isMove = false;
    [this.lastX, this.lastY] = [evt.stageX, evt.stageY];
    this.addMouseEvt(evt);
  }

  onMouseMove(evt: Pointer): void {
    if (!this.isMove) {
      const isSame = evt.stageX === this.lastX && evt.stageY === this.lastY;
      if (isSame || (!this.moveRow && !this.moveCol)) return;
      this.isMove = true;
      this.dragUp(this.downIdx);
    }
    if (!this.dragSk) return;
    const { x, y } = this._dragArea.globalToLocal(evt.stageX, evt.stageY);
    this.dragSk.setXY(x, y);
    const over = this.getTouchTblIdx(evt.stageX, evt.stageY);
    if (over !== NONE) this.dragMoveIn(over);
  }

  onMouseUp(evt: Pointer): void {
    this.stopDrag();
    if (!this.isMove) return this.onMouseClick();
    const target = this.getTouchTblIdx(evt.stageX, evt.stageY);
    if (target !== NONE) this.dragDown(target);
  }

  dragUp(tblIdx: number): void {
    const { m_spine, m_txt_name } = this.form.getTbl(tblIdx);
    const figure = m_spine.children.at(0);
    if (this.dragSk || !this.dragable || !figure) return;
    const foot = figure.localToGlobal(0, 0);
    const { x, y } = this._dragArea.globalToLocal(foot.x, foot.y);
    this.dragSk = this._dragArea.addChild(figure).setXY(x, y);
    m_txt_name.visible = false;
  }

  /** A platform that does not take the unit leaves the highlight where it is. */
  dragMoveIn(tblIdx: number): void {
    const { form, downIdx, moveInIdx } = this;
    if (tblIdx === downIdx || tblIdx === moveInIdx || !this.takesUnits(tblIdx)) return;
    const group = form.getGroupIdxByTblIdx(downIdx);
    const takesGroup = this.moveCol && !form.tblIdxInGroup(tblIdx, group);
    if (!takesGroup && !(this.moveRow && form.tblIdxInGroup(tblIdx, form.myGroupIdx))) return;
    this.highlight(tblIdx);
  }

  dragDown(tblIdx: number): void {
    const { form, downIdx } = this;
    if (tblIdx === downIdx || !this.takesUnits(tblIdx)) return;
    SoundUtils.ins.playClick();
    const [from, to] = [downIdx, tblIdx].map((one) => form.getGroupIdxByTblIdx(one));
    if (this.switchGroup && from !== to) this.onSwitchGroup(from, to);
    else if (form.tblIdxInGroup(tblIdx, form.myGroupIdx)) this.onSwitchPos(downIdx, tblIdx);
  }

  spineBack(): void {
    const { dragSk: figure } = this;
    this.dragSk = undefined;
    const tbl = this.form.getTbl(this.downIdx);
    if (!figure || tbl.isDisposed) return;
    tbl.m_txt_name.visible = true;
    // Whoever has been drawn here meanwhile stays.
    if (tbl.m_spine.children.length > 0) return figure.destroy();
    tbl.m_spine.addChild(figure).setXY(tbl.m_spine.width / 2, tbl.m_spine.height);
  }

  stopDrag(): void {
    this.removeMouseEvt();
    this.spineBack();
    this.highlight(NONE);
  }

  onMouseClick(): void {
    const { data } = this.form.getTbl(this.downIdx);
    if (data) this.tblClickHandler?.(data);
  }

  onSwitchGroup(fromGroupIdx: number, toGroupIdx: number): void {
    this.switchGroupHandler?.(fromGroupIdx, toGroupIdx);
  }

  onSwitchPos(fromTblIdx: number, toTblIdx: number): void {
    this.switchPosHandler?.(fromTblIdx, toTblIdx);
  }

  onDestroy(): void {
    this.removeMouseEvt();
    releaseOwner(this);
    this.switchGroupHandler = this.switchPosHandler = this.tblClickHandler = undefined;
  }

  private takesUnits(tblIdx: number): boolean {
    const { form, groups } = this;
    return form.tblRowDragable(tblIdx) && form.getGroupIdxByTblIdx(tblIdx) < groups;
  }

  private addMouseEvt(press: Pointer): void {
    this.finger = press.id;
    const isHeard = () => this.finger === press.id;
    const move = (evt: Pointer) => isHeard() && this.onMouseMove(evt);
    liftOut(this, press, {
      lift: (evt) => (move(evt), this.isMove),
      carry: move,
      drop: (evt) => isHeard() && this.onMouseUp(evt),
      tap: () => {
        if (!isHeard()) return;
        this.stopDrag();
        this.onMouseClick();
      },
    });
    press.follow(this, undefined, () => isHeard() && this.stopDrag());
  }

  private removeMouseEvt(): void {
    this.finger = undefined;
  }

  private highlight(tblIdx: number): void {
    if (this.moveInIdx !== NONE) this.form.getTbl(this.moveInIdx).m_drop.selectedIndex = 0;
    if (tblIdx !== NONE) this.form.getTbl(tblIdx).m_drop.selectedIndex = 1;
    this.moveInIdx = tblIdx;
  }
}

/** Not negative on the floor's side of the edge, and on the edge itself. */
const leftOfLine = (spot: Spot, from: Spot, to: Spot): number =>
  (to.x - from.x) * (spot.y - from.y) - (to.y - from.y) * (spot.x - from.x);
