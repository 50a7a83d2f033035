import { timer } from "../../../../engine";
import type { PrivilegeRow } from "../../../res/ui/VQMonthCard";
import type { ItemPair } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { isForGood } from "./rules/cards";

const HOUR = 3600;

export interface PrivilegeData {
  name: string;
  desc: string;
  /** When it ends, in server seconds. */
  eT: number;
  /** What it brought at once, and what it brings each day. */
  rewards: readonly [once: readonly ItemPair[], daily: readonly ItemPair[]];
}

/** A bought privilege, and how long it lasts. Its row's end ends the count. */
export class PrivilegeItem {
  constructor(
    private readonly cell: PrivilegeRow,
    private readonly _data: PrivilegeData,
  ) {
    const { name, desc, rewards } = _data;
    cell.m_name.text = name;
    cell.m_desc.text = desc;
    cell.m_list1.show(rewards[0]);
    cell.m_list2.show(rewards[1]);
    timer.clearAll(cell);
    if (this._countDown()) timer.loop(1000, cell, () => this._countDown());
  }

  /** False once the time is up. */
  _countDown(): boolean {
    const left = Math.max(0, this._data.eT - ServerTime.serverTime);
    this.cell.m_time.text = privilegeTimeText(left);
    if (left === 0) timer.clearAll(this.cell);
    return left > 0;
  }
}

export function privilegeTimeText(seconds: number): string {
  if (isForGood(seconds)) return "一直有效";
  if (seconds >= HOUR) return `${Math.floor(seconds / HOUR)}小时后过期`;
  return `${DateUtil.getMS_countdown(seconds, "m分s秒")}后过期`;
}
