import type { enumChatType } from "../../../message/enums";
import type { ChatContentVo } from "./ChatContentVo";

/** Of each channel. A screen full of chat is ten lines; nobody reads back further than this. */
const MOST_LINES = 100;
const MADE_HERE = "client_";

/** The lines of this run, by uuid and in the order of their coming. */
export class ChatStore {
  readonly allVo = new Map<string, ChatContentVo>();
  private readonly counts = new Map<enumChatType, number>();
  private madeHere = 0;

  /** A line with a known uuid takes the old one's place. Each channel loses its oldest in time. */
  addChatVo(line: ChatContentVo): void {
    // The device keeps some of them for later runs.
    line.uuid ||= `${MADE_HERE}${line.createTime}_${++this.madeHere}`;
    const { channel, uuid } = line;
    const isNew = !this.allVo.has(uuid);
    this.allVo.set(uuid, line);
    if (!isNew) return;
    this.counts.set(channel, this.countOf(channel) + 1);
    if (this.countOf(channel) <= MOST_LINES) return;
    for (const old of this.allVo.values())
      if (old.channel === channel) return this.removeChatVo(old);
  }

  removeChatVo({ uuid, channel }: ChatContentVo): void {
    if (this.allVo.delete(uuid)) this.counts.set(channel, this.countOf(channel) - 1);
  }

  /** With `keepsOwn`, lines that were made here stay: no login brings them again. */
  clearChatVo(channel: enumChatType, keepsOwn = false): void {
    for (const line of this.linesOf([channel]))
      if (!(keepsOwn && line.uuid.startsWith(MADE_HERE))) this.removeChatVo(line);
  }

  linesOf(channels: readonly enumChatType[]): ChatContentVo[] {
    return [...this.allVo.values()].filter(({ channel }) => channels.includes(channel));
  }

  private countOf(channel: enumChatType): number {
    return this.counts.get(channel) ?? 0;
  }
}
