/*
 * Draws one entry of the radar's list and keeps it up to date. `show` takes a find, or the record
 * of what came of it, and sets picture and colour; `refresh` runs again and again for the clock
 * and the marks that change with time; `playShowAni` lets the entry appear and reports the end. It
 * does so only for an entry with a `guid`, so the list has to set that first.
 */
import { type Callback, runCallback, timer } from "../../../../../engine";
import { unionSLGType } from "../../../../message/enums";
import { UI_GWRaderYItem } from "../../../../res/ui/VQGuildWorld";
import { VQGuildWorldExploreTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import type { FightReport } from "../mgr/VQGuildFightInfoMgr";
import { type Army, type MapEvent, type Rally, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";

type Info = FightReport | Army | Rally;

const { jijie, xiezhu, mowu } = unionSLGType;

/** Then it will soon be gone. */
const SOON_SECONDS = 600;
/** A mist hides how good it is. */
const MIST_QUALITY = 2;
/** Whoever calls others has a colour of his own. */
const CALLING: Partial<Record<unionSLGType, number>> = { [jijie]: 6, [xiezhu]: 3 };

/** One find of the radar, or what has come of it. */
export class GWRaderYItem extends UI_GWRaderYItem.Base {
  infoData: Info | null = null;
  evtData: MapEvent | null = null;
  /** What it stands for; without it nothing appears. */
  guid = "";
  private _playAniOverHandler: Callback | null | undefined = null;

  show(record: Info | MapEvent): void {
    // The spelling of the key tells them apart: finds have `cfgid`, the other records `cfgID`. For
    // those `evtData` is null, so `refresh` reads an end time of 0 and shows no clock.
    const isEvent = "cfgid" in record;
    this.infoData = isEvent ? null : record;
    this.evtData = isEvent ? record : null;
    const row = VQGuildWorldExploreTbl.getCfg(isEvent ? record.cfgid : record.cfgID);
    if (!row) return;
    const { type } = record;
    this.m_img_typeBg.quality = CALLING[type] ?? (type === mowu ? MIST_QUALITY : row.quality);
    this.m_img_type.url = `ui://VQGuildWorld/img_rader${type}`;
    this.m_c3.selectedIndex = Number(type in CALLING);
    this.visible = true;
    this.refresh();
  }

  /** Of several calls the last one counts. */
  playShowAni(delay: number, handler?: Callback | null): void {
    if (!this.guid) return;
    this._playAniOverHandler = handler;
    timer.clear(this, this.begin);
    if (delay > 0) timer.once(delay, this, this.begin);
    else this.begin();
  }

  refresh(): void {
    const { endTime = 0, guid = "" } = this.evtData ?? {};
    const left = Math.max(0, endTime - ServerTime.serverTime);
    this.m_CDIconState.selectedIndex = Number(endTime > 0);
    this.m_c2.selectedIndex = Number(!!VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(guid));
    // With 500 seconds left the mark is on, with 700 it is off; an end time of 0 means no end, not
    // one that is past.
    this.m_c4.selectedIndex = Number(endTime > 0 && left < SOON_SECONDS);
    this.m_lab_time.title = DateUtil.getShort_countdown(left);
  }

  private begin(): void {
    // The timer may come due after the entry has been disposed of.
    if (this.isDisposed) return;
    this.visible = true;
    this.refresh();
    const handler = this._playAniOverHandler;
    this._playAniOverHandler = null;
    this.m_t0.stop();
    this.m_t0.play(() => runCallback(handler));
  }
}
UI_GWRaderYItem.bind(GWRaderYItem);
