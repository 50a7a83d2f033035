import {
  clock,
  ListEvent,
  NodeEvent,
  timer,
  tweenMs,
  type UIList,
  type UIObject,
} from "../../../../engine";
import { eChatType } from "../../../message/enums";
import { ChatContentVo } from "../chat/ChatContentVo";
import { ChatItem } from "./ChatItem";

/** A line shows at once, nearly. */
const REDRAW_MS = 150;
/** Where more than this come together nobody can read along, and each redraw writes a screen of words. */
const READABLE = 4;
const BUSY_REDRAW_MS = 3000;
/** Long enough to be seen from the corner of an eye. */
const BLINK_MS = 500;
/** So near to the end the reader follows what comes. */
const NEAR_END = 120;

/** A list of chat lines that stays at its end, unless the player reads further up. */
export class ChatLineList {
  lines: ChatContentVo[] = [];
  /** Hears whether lines have come that he has not seen. */
  onBehind: ((isBehind: boolean) => void) | undefined;
  private source: (() => ChatContentVo[]) | undefined;
  private historyEnd = 0;
  private waiting = 0;
  private isBusy = false;
  private drawnAt = 0;
  /** Where the reader was before the list has got another height. */
  private wasAtEnd = true;

  constructor(private readonly list: UIList<UIObject>) {
    list.itemProvider = (index) => ChatItem.componentOf(this.lines[index]) as never;
    list.itemRenderer = (index: number, cell: UIObject) =>
      ChatItem.setData(index, cell, this.lines[index], this.lines[index - 1]);
    list.on(ListEvent.SCROLL, this, () => {
      this.wasAtEnd = this.isAtEnd;
      if (this.wasAtEnd) this.onBehind?.(false);
    });
    // A question, a notice or a quote takes room beside it.
    list.on(NodeEvent.RESIZE, this, () => {
      if (this.wasAtEnd) timer.callLater(this, this.toEnd);
    });
  }

  private get isAtEnd(): boolean {
    const { scrollPane } = this.list;
    return scrollPane.isBottomMost || (1 - scrollPane.percY) * this.list.height < NEAR_END;
  }

  /** What he has before him. */
  get linesInView(): ChatContentVo[] {
    const { list } = this;
    const top = list.scrollPane.posY;
    return this.lines.filter((_, at) => {
      const cell = list.cellAt(at);
      return cell && cell.y < top + list.height && cell.y + cell.height > top;
    });
  }

  /** Shows what `source` gives, from its end. */
  open(source: () => ChatContentVo[], historyEnd = 0): void {
    this.source = source;
    this.historyEnd = historyEnd;
    this.draw(true);
  }

  /** Something may have changed in it. What the player himself has said shows at once. */
  refresh(isOwn = false): void {
    if (isOwn) return this.draw(true);
    this.waiting++;
    if (timer.has(this, this.drawSoon)) return;
    // After a rush the first quiet line does not wait any more.
    const rest = this.isBusy ? this.drawnAt + BUSY_REDRAW_MS - clock.now : 0;
    timer.once(Math.max(REDRAW_MS, rest), this, this.drawSoon);
  }

  /** Scrolls to a line that somebody means. One that is in view already blinks: nothing else would answer. */
  show(uuid: string): void {
    const find = () => this.lines.findIndex((line) => line.uuid === uuid);
    if (find() < 0) this.draw(false); // it has only just come
    const at = find();
    if (at < 0) return;
    const cell = this.list.cellAt(at);
    if (cell) tweenMs.from(cell, { alpha: 0.2 }, BLINK_MS);
    this.list.scrollToView(at, true);
  }

  toEnd(): void {
    this.wasAtEnd = true;
    this.list.scrollPane.scrollBottom();
    this.onBehind?.(false);
  }

  close(): void {
    timer.clearAll(this);
  }

  private drawSoon(): void {
    if (this.list.isDisposed) return;
    // One that comes every tenth of a second is too fast as well.
    this.isBusy = this.waiting > (this.isBusy ? READABLE * 2 : READABLE - 2);
    this.waiting = 0;
    // Whoever has the list in his hand is on his way up.
    this.draw(this.isAtEnd && !this.list.scrollPane.isDragged);
  }

  private draw(follows: boolean): void {
    const last = this.lines.at(-1);
    const lines = this.source?.() ?? [];
    const firstNew = lines.findIndex(({ createTime }) => createTime > this.historyEnd);
    this.drawnAt = clock.now;
    this.lines =
      this.historyEnd > 0 && firstNew > 0
        ? [...lines.slice(0, firstNew), HISTORY_LINE, ...lines.slice(firstNew)]
        : [...lines];
    this.list.setData(this.lines);
    if (follows) this.toEnd();
    else if (last !== this.lines.at(-1)) this.onBehind?.(true);
  }
}

const HISTORY_LINE = ChatContentVo.with({ type: eChatType.History });
