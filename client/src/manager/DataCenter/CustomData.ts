import { timer } from "../../../../engine/core";
import { zvCfg } from "../../../cfg/zvCfg";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { ClientSetData, ClientSetDataC2GS } from "../../../message/game/ClientSetMsg";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { PlayerRecord } from "./PlayerRecord";

/** The text of one index stays below this, or the wire does not take it. */
const TEXT_LIMIT_BYTES = 60_000;
const GUIDE_FINISHED = -1;

type Values = Record<string, unknown>;

/**
 * The client's own settings and flags, which the server keeps unread. A send replaces a whole index
 * and has no reply. So nothing is sent before the server has said what it holds, and at each login
 * the keys written in this run are laid over that and sent again where it differs.
 */
export abstract class CustomData extends PlayerRecord {
  /** By `CustomIndexEm`. */
  readonly customData: (Values | undefined)[] = [];
  /** Element 0 is the JSON list of the questionnaires answered. */
  clientV2Data: string[] = [];
  readonly delaySendIndexList: CustomIndexEm[] = [];

  private isAwaitingServer = true;
  private readonly writtenKeys = new Map<CustomIndexEm, Set<string>>();
  /** Of each index, the text last received or sent. */
  private readonly lastTexts = new Map<CustomIndexEm, string>();

  override init(): void {
    super.init();
    GSMIns.onRecord(ClientSetData, this, this.onClientSetData)
      .on("close", this, () => (this.isAwaitingServer = true))
      .onGranted(eCmdType.questionnaire, this, this.onQuestionnaire);
  }

  isNovice(): boolean {
    return this.getCustomData(CustomIndexEm.Tessel, CustomKey.noviceGuideStepId) !== GUIDE_FINISHED;
  }

  /** The stored value itself, not a copy. */
  getCustomData<T = unknown>(index: CustomIndexEm, key: string | number): T | undefined {
    const values = this.customData[index];
    return values && Object.hasOwn(values, key) ? (values[key] as T) : undefined;
  }

  /** The index goes to the server at the end of the frame. */
  setCustomData(index: CustomIndexEm, key: string | number, value: unknown): void {
    if (zvCfg.copyOpen === true) return;
    (this.customData[index] ??= {})[key] = value;
    this.noteWritten(index, key);
    this.sendLater(index);
  }

  /** A key whose value is 0, false or empty stays. */
  deleteCustomData(index: CustomIndexEm, key: string | number): boolean {
    const values = this.customData[index];
    if (!values || !this.getCustomData(index, key)) return false;
    delete values[key];
    this.noteWritten(index, key);
    const waitsAt = this.delaySendIndexList.indexOf(index);
    if (waitsAt >= 0) this.delaySendIndexList.splice(waitsAt, 1);
    this.sendCustomData(index);
    return true;
  }

  delaySendCustomData(): void {
    for (const index of this.delaySendIndexList.splice(0)) this.sendCustomData(index);
  }

  sendCustomData(index: CustomIndexEm): void {
    if (this.isAwaitingServer) return;
    const v1 = this.fittingText(index);
    this.lastTexts.set(index, v1);
    GSMIns.sendServer(ClientSetDataC2GS.with({ v1, index }));
  }

  onClientSetData({ v1, v2 }: Partial<Pick<ClientSetData, "v1" | "v2">>): void {
    if (!v1) return;
    // In the middle of a session the server's word counts, except for what waits to be sent.
    if (!this.isAwaitingServer) {
      for (const index of this.writtenKeys.keys()) {
        if (!this.delaySendIndexList.includes(index)) this.writtenKeys.delete(index);
      }
    }
    v1.forEach((text, index) => this.takeIndex(index, parseValues(text)));
    this.clientV2Data = [...(v2 ?? [])];
    this.releaseCustomData(v1.length);
    E.ins.event(EventName.VQ_CLIENT_DATA_CHANGED);
  }

  /** The server has said all that it holds: no index from `firstUnsent` on. */
  protected releaseCustomData(firstUnsent = 0): void {
    if (!this.isAwaitingServer) return;
    this.isAwaitingServer = false;
    for (const index of this.writtenKeys.keys()) if (index >= firstUnsent) this.sendLater(index);
  }

  private takeIndex(index: CustomIndexEm, received: Values): void {
    const text = JSON.stringify(received);
    const own = this.customData[index] ?? {};
    for (const key of this.writtenKeys.get(index) ?? []) restore(received, key, own);
    this.customData[index] = received;
    this.lastTexts.set(index, text);
    if (JSON.stringify(received) !== text) this.sendLater(index);
  }

  private noteWritten(index: CustomIndexEm, key: string | number): void {
    this.writtenKeys.set(index, (this.writtenKeys.get(index) ?? new Set<string>()).add(`${key}`));
  }

  private sendLater(index: CustomIndexEm): void {
    if (!this.delaySendIndexList.includes(index)) this.delaySendIndexList.push(index);
    timer.callLater(this, this.delaySendCustomData);
  }

  /** While the index is too long, the key that has grown most goes back to its last value. */
  private fittingText(index: CustomIndexEm): string {
    const values = this.customData[index] ?? {};
    if (bytesOf(values) >= TEXT_LIMIT_BYTES) {
      const last = parseValues(this.lastTexts.get(index));
      const growth = (key: string) => bytesOf(values[key]) - bytesOf(last[key]);
      for (const key of Object.keys(values).sort((a, b) => growth(b) - growth(a))) {
        console.error(`custom data ${CustomIndexEm[index]} is too long: ${key} is not stored`);
        restore(values, key, last);
        if (bytesOf(values) < TEXT_LIMIT_BYTES) break;
      }
    }
    return JSON.stringify(values);
  }

  private onQuestionnaire({ value2: [, group] }: Granted<eCmdType.questionnaire>): void {
    const answered: number[] = JSON.parse(this.clientV2Data[0] || "[]");
    this.clientV2Data[0] = JSON.stringify([...answered, group]);
    E.ins.event(EventName.VQ_REFRESH_BANNER_LIST);
  }
}

/** Whatever is not the text of an object counts as an empty one. */
function parseValues(text = ""): Values {
  try {
    const values: unknown = JSON.parse(text);
    return values && typeof values === "object" && !Array.isArray(values) ? (values as Values) : {};
  } catch {
    return {};
  }
}

/** Gives the key the value that it has in `source`, or none. */
function restore(values: Values, key: string, source: Values): void {
  if (Object.hasOwn(source, key)) values[key] = source[key];
  else delete values[key];
}

function bytesOf(value: unknown): number {
  return new TextEncoder().encode(JSON.stringify(value)).length;
}
