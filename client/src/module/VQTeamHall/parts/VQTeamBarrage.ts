/*
 * Sends each chat message from the right edge to beyond the left, in four lanes taken in turn, and
 * destroys it there.
 */
import { type DisplayNode, releaseOwner, tweenMs, type UIObject } from "../../../../../engine";
import { escapeMarkup } from "../../../../../engine/text/markup";
import { caption } from "../../../../res/ui/VQCommon";
import type { ChatContentVo } from "../../chat/ChatContentVo";
import { pictured } from "../../chat/chatWords";

const LANES = 4;
const LANE_HEIGHT = 72;
const PICTURE = 64;
/** Units a second. */
const SPEED = 190;
/** A room's talk is short; older words make way. */
const MOST_LINES = 12;

/** The team's words fly across the hall. */
export class VQTeamBarrage {
  private lane = 0;
  private readonly lines: UIObject[] = [];

  constructor(private readonly sky: DisplayNode) {}

  addBarrage({ nickname, content }: ChatContentVo): void {
    if (this.lines.length >= MOST_LINES) this.drop(this.lines[0]);
    // The caption reads markup, so signs in a nickname must be escaped to show as they are.
    const words = `${escapeMarkup(nickname)}：${pictured(content, PICTURE, 0.5, "")}`;
    const line = caption(words, { fontSize: 34, markup: true, touchable: false }).create();
    this.sky.addChild(line).setXY(this.sky.width, this.lane * LANE_HEIGHT);
    this.lane = (this.lane + 1) % LANES;
    this.lines.push(line);
    // The time grows with the length, so long and short lines fly equally fast: 1080 + 300 units
    // take about 7.3 s.
    const way = this.sky.width + line.width;
    tweenMs.to(line, { x: -line.width }, (way / SPEED) * 1000, {
      owner: this,
      onComplete: () => this.drop(line),
    });
  }

  onDestroy(): void {
    // A copy, since drop removes from lines during the loop.
    for (const line of [...this.lines]) this.drop(line);
    releaseOwner(this);
  }

  private drop(line: UIObject): void {
    this.lines.splice(this.lines.indexOf(line), 1);
    line.destroy();
  }
}
