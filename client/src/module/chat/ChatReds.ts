import { timer } from "../../../../engine/core";
import { CustomIndexEm, CustomKey, enumChatType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { ChatContentVo } from "./ChatContentVo";

/** An incoming line that the player may not have read. */
export interface ChatRed {
  uuid: string;
  type: enumChatType;
  /** 0 once he has opened the channel's tab. */
  redCount: number;
}

/** A tab counts no further, and the list travels whole. */
const MOST_RECORDS = 99;
/** A busy guild must not send the list with every line. */
const STORE_MS = 3000;

/** The unread marks of those channels that have a tab for them. The server keeps them. */
export class ChatReds {
  _chatRedArr: ChatRed[] = [];
  readonly _chatTabMap = new Map([
    [enumChatType.family, 3],
    [enumChatType.GuildNotice, 7],
  ]);

  private isStored = true;

  constructor(private readonly shownTab: () => number) {}

  countOf(channel: enumChatType): number {
    return this._chatRedArr.reduce(
      (sum, { type, redCount }) => sum + (type === channel ? redCount : 0),
      0,
    );
  }

  /** What is no longer in the history can no longer be read. */
  _loadChatRedData(uuids: ReadonlySet<string>): void {
    const stored = DC.getCustomData<ChatRed[]>(CustomIndexEm.VQChatRed, CustomKey.VQChatRedRecord);
    const records = Array.isArray(stored) ? stored : [];
    this._chatRedArr = records.filter(({ uuid }) => uuids.has(uuid));
    if (this._chatRedArr.length < records.length) this.store();
  }

  /** Of a line that is gone nothing is left to read. */
  keepOnly(isThere: (uuid: string) => boolean): void {
    const kept = this._chatRedArr.filter(({ uuid }) => isThere(uuid));
    if (kept.length === this._chatRedArr.length) return;
    this._chatRedArr = kept;
    this.changed();
  }

  _addChatRedData({ uuid, channel }: ChatContentVo): void {
    const tab = this._chatTabMap.get(channel);
    if (tab === undefined || tab === this.shownTab()) return;
    this._chatRedArr.push({ uuid, type: channel, redCount: 1 });
    if (this._chatRedArr.length > MOST_RECORDS) this._chatRedArr.shift();
    this.changed();
  }

  _onChatViewPageChanged(tab: number): void {
    const [channel] = [...this._chatTabMap].find(([, own]) => own === tab) ?? [];
    const records = this._chatRedArr.filter(({ type }) => type === channel);
    for (const record of records) record.redCount = 0;
    if (records.length > 0) this.changed();
  }

  private changed(): void {
    this.store();
    E.ins.event(EventName.VQ_CHAT_RED_CHANGED);
  }

  /** At once, and then again after a while if more has come. */
  private store(): void {
    this.isStored = false;
    if (!timer.has(this, this.storeNow)) this.storeNow();
  }

  private storeNow(): void {
    if (this.isStored) return;
    this.isStored = true;
    timer.once(STORE_MS, this, this.storeNow);
    DC.setCustomData(CustomIndexEm.VQChatRed, CustomKey.VQChatRedRecord, this._chatRedArr);
  }
}
