/*
 * Brings the server's activity records into the manager's list and sends the requests of the
 * pages. A handler that changes an activity writes the list first and fires its event afterwards,
 * so that listeners looking up the id find the new state. Records are copied into the list, and an
 * entry that is already held is updated in place. Partial records for an unknown id are dropped,
 * while a whole activity is added. Records of the whole server go into a list of their own without
 * an event.
 */
import { eCmdType } from "../../../message/commands";
import { ActivityAction, ActivityDataKind, type ScoreScope } from "../../../message/enums";
import {
  Activity1BaseData,
  Activity1Data,
  type Activity2Data,
  ActivityMSG,
  ActivityRankGS2C,
  AddActivityGS2C,
  DelActivityGS2C,
  GetActivityDataC2GS,
  SvrActivity1BaseGS2C,
} from "../../../message/game/ActivityMsg";
import type { userBaseInfo } from "../../../message/vq/userInfo";
import { ask, type AskOptions, askRecord, sendOnce } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { game } from "../../game";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { ActivityChange } from "./ActivityChange";
import { VQActivityManager } from "./VQActivityManager";

export interface GuildCount {
  user: userBaseInfo;
  count: number;
}

/** The one way by which activities cross the wire. It keeps the manager's list up to date. */
export class VQActivityNet {
  static get ins(): VQActivityNet {
    return single(VQActivityNet);
  }

  constructor() {
    GSMIns.onRecord(Activity1BaseData, this, this.onBaseData)
      .onRecord(ActivityMSG, this, this.onActivityMSG)
      .onRecord(ActivityRankGS2C, this, this.onRanking)
      .onRecord(DelActivityGS2C, this, this.onRemoved)
      .onRecord(AddActivityGS2C, this, this.onAdded)
      .onRecord(Activity1Data, this, this.onActivity)
      .onRecord(SvrActivity1BaseGS2C, this, this.onServerActivity);
    // The third text of the answer holds the list as JSON. The event carries the score scope, the
    // activity id as text and the list, in this order.
    GSMIns.onGranted(eCmdType.unionActivityUserList, this, ({ value2, value1 }) => {
      const list = readCounts(value1[2]);
      if (list) E.ins.event(EventName.ACTIVITY_UNION_USER_LIST, [value2[1], value1[1], list]);
    });
  }

  /**
   * Read through the manager at each use, since userActivityData can be assigned anew and a kept
   * array would then be out of date.
   */
  private get list(): Activity1Data[] {
    return VQActivityManager.ins.userActivityData.listArr;
  }

  /** `type` is an `ActivityAction`, or one that is the page's own. */
  ActivityMSG(aid: number, a2Id: number, type: number = ActivityAction.Take, varStr = ""): boolean {
    return sendOnce(requestFor(aid, a2Id, type, varStr));
  }

  /** The same, with one answer for one request: see `askRecord`. */
  askFor(
    owner: object,
    [aid, a2Id, type = ActivityAction.Take, varStr = ""]: [
      aid: number,
      a2Id: number,
      type?: number,
      text?: string,
    ],
    onAnswer?: (text: string) => unknown,
    onFailed?: () => unknown,
    options: AskOptions = {},
  ): boolean {
    // All three have to match, so an answer to another action on the same entry does not settle
    // this request. The text is not compared.
    const when = (answer: ActivityMSG) =>
      answer.id === aid && answer.activity2CfgId === a2Id && answer.type === type;
    // The caller's options are spread first, so they cannot replace the answer type, the match or
    // the failure handler set here.
    return askRecord(
      owner,
      requestFor(aid, a2Id, type, varStr),
      { ...options, answer: ActivityMSG, when, onFailed },
      ({ valStr }) => onAnswer?.(valStr),
    );
  }

  GetActivityDataC2GS(type: ActivityDataKind, id: number): boolean {
    return GSMIns.sendServer(GetActivityDataC2GS.with({ type, id }));
  }

  getUnionActivityUserList(type: ScoreScope, aid: number): void {
    ask(this, eCmdType.unionActivityUserList, {
      value: [type],
      strvalue: [String(aid)],
      parallel: true,
    });
  }

  getActivityDataById(id: number): Activity1Data | undefined {
    return this.list.find((one) => one.id === id);
  }

  getActiviData2ById(id: number, a2Id: number): Activity2Data | undefined {
    return this.getActivityDataById(id)?.children.find(({ cfgId }) => cfgId === a2Id);
  }

  getOpenActivi(): Activity1Data[] {
    // The end itself is outside: an activity whose eT equals the server's time is no longer
    // listed.
    return this.list.filter(({ eT }) => eT > ServerTime.serverTime);
  }

  /** The entries stay the same objects: pages hold on to them. */
  private onBaseData({ id, children, allCount, numArr, strArr }: Activity1BaseData): void {
    const held = this.getActivityDataById(id);
    if (!held) return;
    // The record decides which children there are and in what order. With 1 and 2 held and 2 and 3
    // in the record, 2 is updated in place, 3 is copied in and 1 drops out.
    held.children = children.map((child) => {
      const own = held.children.find(({ cfgId }) => cfgId === child.cfgId);
      return own ? own.copydata(child) : child.copyOne();
    });
    // The arrays are copied, so that the held entry does not share them with the record.
    Object.assign(held, { allCount, numArr: [...numArr], strArr: [...strArr] });
    change(ActivityChange.DataChanged, id);
  }

  private onActivityMSG({ id, type, activity2CfgId, valStr }: ActivityMSG): void {
    // An answer about an activity or a child that is not held goes no further. Otherwise listeners
    // get the answer itself first, and the general change after it.
    if (!this.getActiviData2ById(id, activity2CfgId)) return;
    E.ins.event(EventName.ON_ACTIVITYMSG, [id, type, activity2CfgId, valStr]);
    change(ActivityChange.DataChanged, id);
  }

  private onRanking({ id, rankArr }: ActivityRankGS2C): void {
    const held = this.getActivityDataById(id);
    if (!held) return;
    held.rankArr = rankArr.map((row) => row.copyOne());
    E.ins.event(EventName.ACTIVITY_RANK_CHANGE, id);
  }

  private onRemoved({ idArr }: DelActivityGS2C): void {
    // The filter also removes: for the ids 4 and 9 with only 4 held, 4 leaves the list and Remove
    // is told for 4 alone. The list is complete before the event, because the manager searches it
    // again while it removes.
    const removed = idArr.filter((id) => {
      const at = this.list.findIndex((one) => one.id === id);
      if (at >= 0) this.list.splice(at, 1);
      return at >= 0;
    });
    if (removed.length > 0) change(ActivityChange.Remove, removed);
  }

  private onAdded({ ad1Arr }: AddActivityGS2C): void {
    const [changed, added]: [number[], number[]] = [[], []];
    // All entries are taken in before the first event, so a listener sees the whole new list.
    // Known ids are told as changed, the rest as added.
    for (const one of ad1Arr) (this.take(one) ? added : changed).push(one.id);
    if (changed.length > 0) change(ActivityChange.DataChanged, changed);
    if (added.length > 0) change(ActivityChange.Add, added);
  }

  private onActivity(activity: Activity1Data): void {
    const isNew = this.take(activity);
    change(isNew ? ActivityChange.Add : ActivityChange.DataChanged, activity.id);
  }

  private onServerActivity(activity: SvrActivity1BaseGS2C): void {
    const known = VQActivityManager.ins.svrActivityArr;
    const at = known.findIndex(({ id }) => id === activity.id);
    // At index 1 the old entry is replaced. If none is found in a list of three, the splice starts
    // at 3, where there is nothing to delete, and so appends.
    known.splice(at < 0 ? known.length : at, 1, activity.copyOne());
  }

  /** True for one that was not in the list. */
  private take(activity: Activity1Data): boolean {
    const held = this.getActivityDataById(activity.id);
    // The held object itself takes the new values, because nodes and pages refer to it.
    if (held) held.copydata(activity);
    else this.list.push(new Activity1Data().copydata2(activity));
    return !held;
  }
}

const requestFor = (id: number, activity2CfgId: number, type: number, valStr: string) =>
  ActivityMSG.with({ id, activity2CfgId, type, valStr });

/**
 * The array is the argument list of the event: onDataChange gets the kind and the ids as two
 * parameters.
 */
const change = (kind: ActivityChange, ids: number | number[]) =>
  E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [kind, ids]);

/** A list that cannot be read is dropped. */
function readCounts(text: string): GuildCount[] | undefined {
  try {
    const list: unknown = JSON.parse(text);
    // Valid JSON that is not an array, such as an object, gives undefined just as broken text
    // does, and no event is fired for it.
    return Array.isArray(list) ? (list as GuildCount[]) : undefined;
  } catch {
    return undefined;
  }
}

// Fills the entry through which the manager's onFirstEntry reaches this class.
game.VQActivityNet = VQActivityNet;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.ON_ACTIVITYMSG]: [id: number, type: number, activity2CfgId: number, valStr: string];
    [EventName.ACTIVITY_RANK_CHANGE]: [id: number];
    [EventName.ACTIVITY_UNION_USER_LIST]: [type: ScoreScope, aid: string, list: GuildCount[]];
  }
}
