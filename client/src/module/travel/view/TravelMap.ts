/*
 * Draws the board of a trip and lets the dog run to newly found events. The running dog and the
 * greeting dog are separate skeletons from one template: the first lives for a single run, the
 * second is kept and put on the board after it. While he is under way the event stays hidden as
 * sought; arrive then reveals it and normally brings it into focus. Every choice is sent as
 * TRAVEL_CLICK_ITEM and comes back through onChosen, which stores the id in TravelCtr and redraws.
 */
import {
  ListEvent,
  type Skeleton,
  type Templet,
  timer,
  type Tween,
  tweenMs,
} from "../../../../../engine";
import { travelArt, type TravelMapCell, type UI_TravelMap } from "../../../../res/ui/VQTravel";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { type Pair, TurnBasePlayerTbl, VQSkinTbl } from "../../../tbl";
import { firstDogSkin } from "../../../utils/VQViewUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { FloatEffect } from "../../floatText/FloatEffect";
import { MUST_DO, TravelConfig } from "../rules";
import { TravelClientData } from "../TravelClientData";
import { TravelCtr } from "../TravelCtr";
import type { TravelEventData } from "../TravelEventData";
import { eventIcon } from "./gains";

const DOG_SCALE = 0.5;
const GREETING_MS = 800;
/**
 * The rate also shortens the wait: 800 ms at double speed leaves 400 ms before the event opens.
 */
const GREETING_RATE = 2;
const LONGEST_RUN_MS = 900;
/** The room for the board on its paper. */
const ROOM = { width: 900, height: 660 };

/**
 * Two nulls count as the same, while null and a cell do not.
 */
const isSame = (a: Pair | null, b: Pair | null): boolean => a?.[0] === b?.[0] && a?.[1] === b?.[1];

/** The board: one cell an event, and the dog who finds them. */
export class TravelMap extends FUIBase<UI_TravelMap> {
  /** The dog as he stands on a cell. */
  sk: Skeleton | undefined;
  /** The dog on the run. */
  dog: Skeleton | undefined;
  tween: Tween | undefined;
  /** Loaded skeletons. */
  isInit = 0;

  private templet: Templet | undefined;
  private selected: Pair | null = null;
  /** Where he was last. */
  private stand: Pair = [0, 0];
  /** What he is on his way to; it shows when he is there. */
  private sought: TravelEventData | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (index, cell) => this.onItemRenderer(index, cell);
    ui.m_list.on(ListEvent.CLICK_ITEM, this, (cell: TravelMapCell) =>
      this.onClickItem(this.cellOf(ui.m_list.indexOfCell(cell))),
    );
    ui.m_btn_left.onClick(this, () => this.turn(-1));
    ui.m_btn_right.onClick(this, () => this.turn(1));
    const skin = VQSkinTbl.getCfg(firstDogSkin());
    // Nothing waits for the skeleton; until it is there, runTo treats the dog as having arrived at
    // once.
    if (skin) void this.loadRoleSkin(VQResUrlEm.skillBaseUrl + skin.res);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TRAVEL_CLICK_ITEM, this, this.onChosen)
      .on(EventName.TRAVEL_DATA_ADD, this, this.runTo)
      .on(EventName.TRAVEL_DATA_SUB, this, this.selecNextEvent)
      .on(EventName.TRAVEL_DATA_MUL, this, this.selecNextEvent)
      .on(EventName.TRAVEL_DATA_UPDATE, this, this.onUpdated);
    this.begin();
  }

  override onDisable(): void {
    this.endRun();
  }

  override onDestroy(): void {
    // The run is ended first, which stops the tween and the timer before the skeleton they may
    // lead to is destroyed.
    this.endRun();
    this.sk?.destroy();
    this.sk = undefined;
  }

  /** Also when the whole trip has come anew. */
  begin(): void {
    const { portTbl } = TravelClientData.ins;
    const [columns, rows] = portTbl?.map_size ?? [1, 1];
    const { ui } = this;
    const size = TravelConfig.mapCellSize;
    const [width, height] = [columns * size, rows * size];
    ui.m_ground.url = travelArt(`ground_${portTbl?.id ?? 1}`);
    ui.m_board.set({ width, height, x: (ui.width - width) / 2, y: (ui.height - height) / 2 - 8 });
    // The tighter side decides: a board of 1000 by 600 gets min(0.9, 1.1) = 0.9 and so fits both
    // ways.
    ui.m_board.scale = Math.min(ROOM.width / width, ROOM.height / height);
    ui.m_list.set({ width, height });
    ui.m_list.numItems = columns * rows;
    const mustDo = TravelClientData.ins.checkHasMustDo();
    // An event that must be done takes over the focus before the next one is sought.
    if (mustDo) TravelCtr.ins.eventId = mustDo.uuid;
    this.selecNextEvent();
  }

  selecNextEvent(): void {
    this.redraw();
    // The former choice is kept if it is still held; otherwise the search goes on from the marked
    // cell.
    const event = TravelClientData.ins.getEventDataById(TravelCtr.ins.eventId);
    if (event) this.focus(event);
    else this.onClickNext(1);
  }

  onItemRenderer(index: number, cell: TravelMapCell): void {
    const pos = this.cellOf(index);
    const event = TravelClientData.ins.getEventDataByPos(pos);
    // An event the dog is still running to looks like an empty cell, so it is not given away
    // early.
    const isShown = event !== null && event !== this.sought;
    cell.m_c1.selectedIndex = Number(isShown);
    cell.m_selected.selectedIndex = Number(isSame(pos, this.selected));
    cell.m_icon.url = isShown ? eventIcon(event.tbl) : "";
    cell.m_stars.set({ count: event?.tbl.quality ?? 0, value: event?.tbl.quality ?? 0 });
  }

  /** Through the held events, round and round. */
  onClickNext(step: number): void {
    const events = TravelClientData.ins.getEventDataOpera();
    if (events.length === 0) {
      this.selected = null;
      return this.focus(null);
    }
    // With nothing found findIndex gives -1, so a step of 1 leads to the first event.
    const at = events.findIndex(({ pos }) => pos && isSame(pos, this.selected)) + step;
    // Of three events, a step past the last gives index 3 and wraps to the first; a step back from
    // the first gives -1 and wraps to the last.
    this.focus(events[at] ?? events.at(at < 0 ? -1 : 0)!);
  }

  onClickItem(cell: Pair): void {
    const event = TravelClientData.ins.getEventDataByPos(cell);
    if (TravelClientData.ins.checkHasMustDo() && !event?.tbl.must_do)
      return void FloatEffect.upItems(MUST_DO);
    this.keepFocus();
    // The cell is marked here because an empty one has no event, and onChosen would then leave the
    // old mark.
    this.selected = cell;
    this.focus(event);
  }

  async loadRoleSkin(path: string): Promise<void> {
    this.templet = await ResManager.loadSpine(path);
    // The view may have been destroyed during the loading, and its ui must not be touched then.
    if (!this.templet || this.destroyed) return;
    const sk = this.templet.buildArmature();
    this.ui.m_effect.removeChildren(true);
    sk.stop();
    sk.setScale(DOG_SCALE);
    // It is not put on the board yet; onRunEnd does that when the first run is over.
    this.sk = sk;
    this.isInit++;
  }

  /** The dog has reached what he was after. */
  onRunEnd(event: TravelEventData, _cell: Pair, [x, y]: Pair): void {
    if (this.ui.isDisposed) return;
    this.dog?.destroy();
    this.dog = undefined;
    const { sk } = this;
    const size = TravelConfig.mapCellSize;
    // Without the greeting skeleton there is nothing to wait for.
    if (!sk) return this.arrive(event);
    this.ui.m_effect.addChild(sk);
    // He stands in the middle of the cell's lower edge, the same point at which the run ended.
    sk.setXY(x + size / 2, y + size);
    sk.playbackRate = GREETING_RATE;
    sk.play("idle2", false, true);
    timer.once(GREETING_MS / GREETING_RATE, this, this.arrive, [event]);
  }

  /** From the cell where he was last. Who is still on his way elsewhere is there at once. */
  private runTo(event: TravelEventData): void {
    this.endRun();
    if (!event.pos || !this.templet) return this.arrive(event);
    // This must be set before the redraw, or the new event would show ahead of the dog.
    this.sought = event;
    this.redraw();
    const size = TravelConfig.mapCellSize;
    const from = this.stand.map((one) => one * size);
    const to = event.pos.map((one): number => one * size) as Pair;
    const dog = (this.dog = this.ui.m_effect.addChild(this.templet.buildArmature()));
    dog.setXY(from[0] + size / 2, from[1] + size);
    // A negative horizontal scale mirrors him, so that he faces left when the goal lies to the
    // left.
    dog.setScale(to[0] < from[0] ? -DOG_SCALE : DOG_SCALE, DOG_SCALE);
    dog.play("run", true);
    const msACell = Number(TurnBasePlayerTbl.getCfg("run_speed")?.value ?? 0);
    // Straight-line distance in cells: 3 across and 4 down make 5. At 200 ms a cell that would be
    // 1000 ms, cut to the longest run of 900.
    const cells = Math.hypot(to[0] - from[0], to[1] - from[1]) / size;
    this.tween = tweenMs.to(
      dog,
      { x: to[0] + size / 2, y: to[1] + size },
      Math.min(cells * msACell, LONGEST_RUN_MS),
      { owner: this, onComplete: () => this.onRunEnd(event, event.pos!, to) },
    );
  }

  private endRun(): void {
    // Each part may be missing, so this can be called at any stage of a run, or without one.
    this.tween?.stop();
    this.tween = undefined;
    this.dog?.destroy();
    this.dog = undefined;
    // The greeting dog is taken off the board but not destroyed, since the next arrival uses him
    // again.
    this.sk?.removeFromParent();
    this.sought = undefined;
    timer.clear(this, this.arrive);
  }

  private turn(step: number): void {
    this.keepFocus();
    this.onClickNext(step);
  }

  private onUpdated(event: TravelEventData): void {
    // An update of the very event he is running to does not break off the run.
    if (event !== this.sought) this.keepFocus();
    this.redraw();
  }

  /** The player has gone on with something else: what is found meanwhile waits, unless it bars the road. */
  private keepFocus(): void {
    // With a must-do event on the board the run goes on, and its end will bring that event into
    // focus.
    if (!TravelClientData.ins.checkHasMustDo()) this.endRun();
  }

  private arrive(event: TravelEventData): void {
    // This clears sought, without which the cell would stay empty in the redraw that follows.
    this.endRun();
    if (event.pos) this.stand = event.pos;
    // Meanwhile it may have gone again, or another may bar the road.
    const mustDo = TravelClientData.ins.checkHasMustDo();
    // Compared by identity: an event replaced by another object with the same uuid no longer
    // counts as there.
    const isThere = TravelClientData.ins.getEventDataById(event.uuid) === event;
    // What he has just stepped up to is to tell him how that ends.
    const isHeldUp = !mustDo && TravelCtr.ins.isStepping;
    // A must-do event takes precedence over the one just reached. If the focus is not moved, the
    // redraw still reveals the find.
    if (isThere && !isHeldUp) this.focus(mustDo ?? event);
    else this.redraw();
  }

  private focus(event: TravelEventData | null): void {
    // The page listens to the same event, so the card and the mark on the board change together.
    E.ins.event(EventName.TRAVEL_CLICK_ITEM, [event]);
  }

  private onChosen(event: TravelEventData | null): void {
    TravelCtr.ins.eventId = event?.uuid ?? 0;
    // Without an event the mark stays where it is, which may be an empty cell the player has
    // tapped.
    if (event?.pos) this.selected = event.pos;
    this.redraw();
  }

  protected override redraw(): void {
    const board = TravelClientData.ins;
    const { ui } = this;
    const cells = ui.m_list.cells as TravelMapCell[];
    cells.forEach((cell, index) => this.onItemRenderer(index, cell));
    ui.m_count.title = `眼前的事 ${board.getEventDataOpera().length}/${board.getEventDataMax()}`;
  }

  private cellOf(index: number): Pair {
    const [columns] = TravelClientData.ins.portTbl?.map_size ?? [1, 1];
    // Cells are counted row by row: with 5 columns, index 7 is column 2 of row 1.
    return [index % columns, Math.floor(index / columns)];
  }
}
