import { chance, clock, Ease, stage, timer, tweenMs } from "../../../../engine";
import { escapeMarkup } from "../../../../engine/text/markup";
import { enumChatType, UILayerType } from "../../../message/enums";
import type { GambleStoneGuest } from "../../../message/vq/gambleStone";
import {
  Barrage,
  PaiMaiYuan,
  SEAT_SIDE,
  SeatHead,
  seatPlaces,
  type UI_PlayerContainer,
} from "../../../res/ui/VQGambleStoneCommon";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { asTyped, pictured } from "../chat/chatWords";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";

interface Seated extends Omit<GambleStoneGuest, "nickname"> {
  pos: number;
  nickName: string;
}

const NO_SEAT = -1;
const MOVE_MS = 600;
const STICKER = 256;
const LANES = 2;
/** Between two lines, beside and above each other. */
const APART = 24;
/** Lines that begin in one frame. Behind a dark screen frames stop, and the talk goes on. */
const MOST_AT_ONCE = 5;

/** The crowd on its benches. Its lines fly over the stage from right to left. */
export class PlayerContainer extends FUIBase<UI_PlayerContainer> {
  readonly _players: Seated[] = [];
  readonly _items: SeatHead[] = [];
  _posArr = seatPlaces;
  readonly _usernameSet = new Set<string>();
  /** The first player who has no head on his seat yet. */
  _startIndex = 0;
  readonly _speed = -200; // pixels a second
  readonly _barrageArr: (Barrage | PaiMaiYuan)[] = [];
  readonly _playerWH = [SEAT_SIDE, SEAT_SIDE] as const;
  readonly _duration = 6000;
  readonly _exchangeNum = 3;
  _time = 0;
  /** Nobody moves further than 300 pixels. */
  readonly _r2 = 90_000;
  readonly _minX = 0;
  get _w(): number {
    return this.ui.width;
  }

  /** Between the stone, which stands in the middle of any screen, and its price. */
  get _rangeY(): readonly [number, number] {
    const middle = this.ui.height / 2;
    return [middle - 556, middle - 488];
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_CHAT_CONTENT_UPDATE, this, this._onChatUpdate);
    timer.frameLoop(1, this, () => this._update(clock.delta));
  }

  _onGetPlayers(visitors: readonly GambleStoneGuest[]): void {
    if (!this.ui) return;
    for (const visitor of visitors) {
      const pos = this.freeSeat();
      if (pos === NO_SEAT) break;
      this.seat(visitor, pos);
    }
    this.showHeads();
  }

  _onChatUpdate(line?: ChatContentVo): void {
    if (!this.ui || line?.channel !== enumChatType.gambleStone) return;
    if (!this._usernameSet.has(line.username)) {
      const pos = this.freeSeat();
      if (pos === NO_SEAT) return;
      this.seat(line, pos);
      this.showHeads();
    }
    if (stage.pageVisible) this.say(line.nickname, line.content);
  }

  /** Both are plain words, as typed. */
  createBarrage({ nickName, content }: { nickName: string; content: string }): Barrage {
    return this.say(nickName, asTyped(content));
  }

  /** Who has put his phone aside misses the talk: later it would be about stones that are gone. */
  addPaiMaiYuanBarrage(title: string): void {
    if (!stage.pageVisible) return;
    const line = PaiMaiYuan.create();
    line.m_title.text = title;
    this.launch(line);
  }

  _update(delta: number): void {
    const lines = this._barrageArr;
    for (let at = lines.length - 1; at >= 0; at--) {
      const line = lines[at];
      if (line.x + line.width <= this._minX) this.remove(line);
      else line.x += (this._speed * delta) / 1000;
    }
    this._time += delta;
    if (this._time < this._duration) return;
    this._time = 0;
    this.exchange();
  }

  /** The markup is a chat line's, in which only our own signs count. */
  private say(nickName: string, markup: string): Barrage {
    const line = Barrage.create();
    line.m_title.text = `${escapeMarkup(nickName)}：${pictured(markup, STICKER, 1, "")}`;
    return this.launch(line);
  }

  private launch<L extends Barrage | PaiMaiYuan>(line: L): L {
    const waiting = this._barrageArr.filter(({ x }) => x >= this._minX + this._w);
    if (waiting.length >= MOST_AT_ONCE) {
      const [oldest, ...others] = waiting;
      for (const other of others) if (other.y === oldest.y) other.x -= oldest.width + APART;
      this.remove(oldest);
    }
    line.touchable = false;
    line.zOrder = UILayerType.Hourse;
    this.ui.addChild(line);
    line.setXY(...this.freePlace(line.height));
    this._barrageArr.push(line);
    return line;
  }

  private remove(line: Barrage | PaiMaiYuan): void {
    this._barrageArr.splice(this._barrageArr.indexOf(line), 1);
    line.dispose();
  }

  /** At the right edge, in any free lane. Where all are taken, it follows the line that is in first. */
  private freePlace(height: number): [x: number, y: number] {
    const [top, bottom] = this._rangeY;
    const places = Array.from({ length: LANES }, (_, lane): [number, number] => {
      const y = top + ((bottom - top) * lane) / (LANES - 1);
      const before = this._barrageArr
        .filter((other) => other.y < y + height && y < other.y + other.height)
        .map(({ x, width }) => x + width + APART);
      return [Math.max(this._minX + this._w, ...before), y];
    });
    return chance.shuffle(places).reduce((best, place) => (place[0] < best[0] ? place : best));
  }

  /** Any of them: the first to come do not all sit in front. */
  private freeSeat(): number {
    const taken = new Set(this._players.map(({ pos }) => pos));
    const free = this._posArr.flatMap((_, pos) => (taken.has(pos) ? [] : [pos]));
    return free.length > 0 ? chance.pick(free) : NO_SEAT;
  }

  private seat(visitor: GambleStoneGuest, pos: number): void {
    const { username, cLv, curTitle, headIcon, nickname: nickName } = visitor;
    if (this._usernameSet.has(username)) return;
    this._usernameSet.add(username);
    this._players.push({ pos, username, cLv, curTitle, headIcon, nickName });
  }

  private showHeads(): void {
    for (const { pos, username, headIcon, cLv } of this._players.slice(this._startIndex)) {
      const item = SeatHead.create();
      // A title is wider than a seat.
      showPlayerHead(item.m_head, { username, headIcon, cLv });
      item.setSize(...this._playerWH);
      this.ui.m_seats.addChild(item).setXY(...this._posArr[pos]);
      this._items.push(item);
    }
    this._startIndex = this._players.length;
  }

  private exchange(): void {
    const waiting = chance.shuffle([...this._players.keys()]);
    for (let pairs = 0; pairs < this._exchangeNum && waiting.length > 1; pairs++) {
      const one = waiting.pop()!;
      const near = waiting.findIndex((other) => this.isNear(one, other));
      if (near < 0) continue;
      const [other] = waiting.splice(near, 1);
      const [a, b] = [this._players[one], this._players[other]];
      [a.pos, b.pos] = [b.pos, a.pos];
      for (const at of [one, other]) {
        const [x, y] = this._posArr[this._players[at].pos];
        tweenMs.to(this._items[at], { x, y }, MOVE_MS, { ease: Ease.quadInOut, owner: this });
      }
    }
  }

  private isNear(one: number, other: number): boolean {
    const [a, b] = [one, other].map((at) => this._posArr[this._players[at].pos]);
    return (a[0] - b[0]) ** 2 + (a[1] - b[1]) ** 2 <= this._r2;
  }
}
