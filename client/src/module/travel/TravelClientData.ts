import {
  EnumTravelEventStatus,
  EnumTravelEventStatusDetail,
  TravelEventKind,
} from "../../../message/enums";
import type { OneTravelEvent, TravelData } from "../../../message/game/TravelMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { type Pair, TravelEventResultTbl, TravelEventTbl, TravelPortTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { TravelConfig } from "./rules";
import type { TravelEventData } from "./TravelEventData";
import { TravelEventDataFactory } from "./TravelEventDataFactory";

/** Which event stands on which cell; two lists that run side by side. */
interface CellBook {
  _keys: Pair[];
  _values: number[];
}

/** What the results that a trip has collected have made of the dog. */
export class EventResultData {
  speed = 0;
  hpc = 0;
  att = 0;
}

/** The travel board: the route, the trip and an object for each event, on a cell that it keeps. */
export class TravelClientData {
  static get ins(): TravelClientData {
    return single(TravelClientData);
  }

  readonly KEY = "travelCells";
  /** Stays when the trip is over, and with it the board's size. */
  portTbl: TravelPortTbl | undefined;
  info: TravelData = DC.selfVo.travelData;
  /** By kind, in the order in which the kinds came. */
  readonly eventDataArr = new Map<number, TravelEventData[]>();

  init(): void {
    this.eventDataArr.clear();
    const record = DC.selfVo.travelData;
    this.portTbl = TravelPortTbl.getCfg(record.cfgId) ?? this.portTbl;
    this.info = record;
    this.checkAllPos(record.eArr);
    for (const event of record.eArr) this.addEventData(event, false)?.recallReward();
    E.ins.event(EventName.TRAVEL_RESET);
  }

  addEventData(record: OneTravelEvent, raise = true): TravelEventData | undefined {
    const row = TravelEventTbl.getCfg(record.eCfgId);
    if (!row) {
      console.log("找不到事件表", record.eCfgId);
      return undefined;
    }
    const event = TravelEventDataFactory.create(row.getType());
    event.initData(record);
    event.pos = this.cellFor(record.id);
    this.listOf(row.getType()).push(event);
    if (raise) E.ins.event(EventName.TRAVEL_DATA_ADD, [event]);
    return event;
  }

  /** Tells of an event whose record has changed. One thing may have led to the next, of another kind. */
  updateEventData(id: number): void {
    let event = this.getEventDataById(id);
    if (!event) return;
    const { data, pos, tbl } = event;
    const row = TravelEventTbl.getCfg(data.eCfgId);
    if (row && row !== tbl) {
      const old = this.listOf(tbl.getType());
      old.splice(old.indexOf(event), 1);
      event = TravelEventDataFactory.create(row.getType());
      event.initData(data);
      event.pos = pos;
      this.listOf(row.getType()).push(event);
    }
    E.ins.event(EventName.TRAVEL_DATA_UPDATE, [event]);
  }

  /** One that has not ended stays, unless forced. */
  deleteEventData(id: number, force = false): boolean {
    for (const events of this.eventDataArr.values()) {
      const at = events.findIndex(
        (event) => event.uuid === id && (force || event.getStatus() === EnumTravelEventStatus.END),
      );
      if (at < 0) continue;
      this.freeCells([id]);
      events.splice(at, 1);
      E.ins.event(EventName.TRAVEL_DATA_SUB, [id]);
      return true;
    }
    return false;
  }

  deleteEventDataByStatus(statuses: readonly EnumTravelEventStatus[]): void {
    const gone = this.getEventData(statuses);
    for (const events of this.eventDataArr.values())
      events.splice(0, events.length, ...events.filter((event) => !gone.includes(event)));
    this.freeCells(gone.map(({ uuid }) => uuid));
    E.ins.event(EventName.TRAVEL_DATA_MUL);
  }

  getEventData(statuses: readonly EnumTravelEventStatus[]): TravelEventData[] {
    if (statuses.length === 0) return [];
    return this.allEvents.filter((event) => statuses.includes(event.getStatus()));
  }

  getEventDataById(id: number): TravelEventData | undefined {
    return this.allEvents.find(({ uuid }) => uuid === id);
  }

  /** One without a cell waits until there is room, and hides nobody. */
  getEventDataByPos([column, row]: Pair): TravelEventData | null {
    let found: TravelEventData | null = null;
    for (const events of this.eventDataArr.values()) {
      for (const event of events) {
        event.pos ??= this.cellFor(event.uuid);
        if (!event.pos) console.log("pos is null 添加太多事件了 位置不够用了");
        else if (event.pos[0] === column && event.pos[1] === row) {
          found = event;
          break;
        }
      }
    }
    return found;
  }

  /** The events that wait for the player. An empty square does not. */
  getEventDataOpera(): TravelEventData[] {
    return this.allEvents.filter(
      (event) =>
        event.tbl.getType() !== TravelEventKind.None &&
        event.status_code < EnumTravelEventStatusDetail.END,
    );
  }

  getEventDataMax(): number {
    return TravelConfig.maxHeld;
  }

  /** None of what waits can be begun before he has rested. */
  get isWornOut(): boolean {
    return this.getEventDataOpera().every((event) => !event.hasPower());
  }

  checkHasMustDo(): TravelEventData | undefined {
    return this.getEventDataOpera().find(({ tbl }) => tbl.must_do !== 0);
  }

  /** Takes the events that are gone out of the book; with none left it begins anew. */
  checkAllPos(records: readonly Pick<OneTravelEvent, "id">[]): void {
    if (records.length === 0) return this.write(undefined);
    const book = this.read();
    if (book) this.keep(book, (id) => records.some((record) => record.id === id));
  }

  updateEndDic({ erIdArr }: Pick<TravelData, "erIdArr">): EventResultData {
    const sum = new EventResultData();
    for (const id of erIdArr.toReversed()) {
      const row = TravelEventResultTbl.getCfg(id);
      if (!row) continue;
      sum.speed += row.speed_change;
      sum.hpc += row.hpc_change;
      sum.att += row.att_change;
    }
    return sum;
  }

  private get allEvents(): TravelEventData[] {
    return [...this.eventDataArr.values()].flat();
  }

  private listOf(kind: number): TravelEventData[] {
    const events = this.eventDataArr.get(kind) ?? [];
    this.eventDataArr.set(kind, events);
    return events;
  }

  /** The cell that it has, or a free one: far from the edge where the last ones came up. */
  private cellFor(id: number): Pair | null {
    const book = this.read() ?? { _keys: [], _values: [] };
    const at = book._values.indexOf(id);
    const [columns, rows] = this.portTbl?.map_size ?? [0, 0];
    const isOnBoard = ([column, row]: Pair) => column < columns && row < rows;
    if (at >= 0 && isOnBoard(book._keys[at])) return book._keys[at];

    const isTaken = ([column, row]: Pair) =>
      book._keys.some((key, index) => index !== at && key[0] === column && key[1] === row);
    const free = Array.from({ length: columns * rows }, (_, index): Pair => [
      index % columns,
      Math.floor(index / columns),
    ]).filter((cell) => !isTaken(cell));
    if (free.length === 0) return null;
    // Events spread over the board, and the same one always asks for the same place.
    const cell = free[(id * SPREAD) % free.length];
    if (at >= 0) book._keys[at] = cell;
    else {
      book._keys.push(cell);
      book._values.push(id);
    }
    this.write(book);
    return cell;
  }

  private freeCells(ids: readonly number[]): void {
    const book = this.read();
    if (book && ids.length > 0) this.keep(book, (id) => !ids.includes(id));
  }

  private keep({ _keys, _values }: CellBook, isKept: (id: number) => boolean): void {
    this.write({
      _keys: _keys.filter((_, at) => isKept(_values[at])),
      _values: _values.filter(isKept),
    });
  }

  /** Nothing where the book is damaged: the next booking writes a fresh one. */
  private read(): CellBook | undefined {
    const book = LocalUtil.getAnyLocal<Partial<CellBook>>(this.KEY, DC.selfVo.username);
    const { _keys, _values } = book ?? {};
    if (!Array.isArray(_keys) || !Array.isArray(_values)) return undefined;
    const isWhole = _keys.length === _values.length && _keys.every(Array.isArray);
    return isWhole ? { _keys, _values } : undefined;
  }

  private write(book: CellBook | undefined): void {
    LocalUtil.setAnyLocal(this.KEY, book, DC.selfVo.username);
  }
}

/** Two that come one after the other lie apart. */
const SPREAD = 13;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.TRAVEL_RESET]: [];
    [EventName.TRAVEL_DATA_ADD]: [event: TravelEventData];
    [EventName.TRAVEL_DATA_UPDATE]: [event: TravelEventData];
    [EventName.TRAVEL_DATA_SUB]: [id: number];
    [EventName.TRAVEL_DATA_MUL]: [];
  }
}
