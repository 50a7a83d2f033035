import { CustomIndexEm, CustomKey, eChatType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { LocalUtil } from "../../utils/LocalUtil";
import { ChatContentVo } from "./ChatContentVo";

const KEY = "privateChatData";
const MOST_PEERS = 40;
const MOST_LINES = 60;

/** How the other side looks in the list. */
export interface PeerFace {
  headIcon: number;
  cLv: number;
  sex: number;
  curTitle: number;
}

/** A conversation with one player. */
export interface PersonalData extends PeerFace {
  userName: string;
  nickName: string;
  /** Of the last line. */
  time: number;
  redCount: number;
  /** The oldest first. */
  lines: ChatContentVo[];
}

/** By the other side's name, up to when the player has read what he has not answered. */
type ReadTimes = Record<string, number>;

/** The private conversations, which this device keeps for each of its players. The server keeps what is read. */
export class PrivateChats {
  readonly list: PersonalData[] = [];
  readonly dic = new Map<string, PersonalData>();
  private owner = "";

  /** Whoever logs in finds his own. */
  load(owner: string): void {
    if (owner === this.owner) return;
    this.owner = owner;
    this.list.length = 0;
    this.dic.clear();
    for (const entry of LocalUtil.getLocalList<PersonalData>(KEY, owner) ?? []) {
      if (typeof entry?.userName !== "string" || !Array.isArray(entry.lines)) continue;
      this.enter({ ...entry, lines: entry.lines.map((line) => ChatContentVo.with(line)) });
    }
  }

  save(): void {
    const newest = this.list.toSorted((a, b) => b.time - a.time).slice(0, MOST_PEERS);
    // A page may store little: what every line has from the beginning is left out.
    const plain: Partial<Record<string, unknown>> = { ...new ChatContentVo() };
    const short = (line: ChatContentVo) =>
      Object.fromEntries(
        Object.entries(line).filter(([key, value]) => String(value) !== String(plain[key])),
      );
    const kept = newest.map((entry) => ({ ...entry, lines: entry.lines.map(short) }));
    LocalUtil.setAnyLocal(KEY, kept, this.owner);
    this.saveRead(newest);
  }

  /** What he has read on another device, or before this one forgot it, is no longer unread. */
  takeRead(): void {
    const read = readTimes();
    for (const entry of this.list) {
      const { lines, userName } = entry;
      const since = read[userName] ?? 0;
      const unread = lines.filter((one) => one.username === userName && one.createTime > since);
      entry.redCount = Math.min(entry.redCount, unread.length);
    }
  }

  /** The name is the caller's to set, as he knows it now. */
  find(userName: string): PersonalData {
    const looks = { nickName: "", headIcon: 0, cLv: 0, sex: 0, curTitle: 0 };
    const fresh = { userName, ...looks, time: 0, redCount: 0, lines: [] };
    return this.dic.get(userName) ?? this.enter(fresh);
  }

  /** Files the line under the other side. False for one that is there already. */
  file(line: ChatContentVo, self: string): boolean {
    const isOwn = line.username === self;
    const entry = this.find(isOwn ? line.pUsername : line.username);
    if (entry.lines.some(({ uuid }) => uuid !== "" && uuid === line.uuid)) return false;
    entry.lines.push(line);
    if (entry.lines.length > MOST_LINES) entry.lines.shift();
    entry.time = Math.max(entry.time, line.createTime);
    entry.nickName = isOwn ? line.pNickname : line.nickname;
    // Whoever answers has read what stands before.
    if (isOwn) entry.redCount = 0;
    if (isOwn) return true;
    const { headIcon, cLv, sex, curTitle } = line;
    Object.assign(entry, { headIcon, cLv, sex, curTitle });
    if (line.type !== eChatType.FriendPrompt) entry.redCount++;
    return true;
  }

  private saveRead(entries: readonly PersonalData[]): void {
    const before = readTimes();
    const read: ReadTimes = {};
    for (const { lines, redCount, userName } of entries) {
      const last = lines.findLast(({ type }) => type !== eChatType.FriendPrompt);
      if (last?.username !== userName) continue;
      const time = redCount === 0 ? last.createTime : before[userName];
      if (time) read[userName] = time;
    }
    if (JSON.stringify(read) !== JSON.stringify(before))
      DC.setCustomData(CustomIndexEm.VQChatRed, CustomKey.chatLettersRead, read);
  }

  private enter(entry: PersonalData): PersonalData {
    this.list.push(entry);
    this.dic.set(entry.userName, entry);
    return entry;
  }
}

const readTimes = (): ReadTimes =>
  DC.getCustomData<ReadTimes>(CustomIndexEm.VQChatRed, CustomKey.chatLettersRead) ?? {};
