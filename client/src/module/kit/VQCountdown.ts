import { timer } from "../../../../engine";
import { UI_Countdown } from "../../../res/ui/VQCommon";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";

export interface CountdownOptions {
  /** In place of the declared words. */
  words?: string;
  /** Writes the seconds that are left: "2天3小时" from a day on and "03:12:45" below, unless told. */
  format?: (seconds: number) => string;
  /** All that it reads once the time is up; the empty text shows nothing. Without it, it stays at 0. */
  ended?: string;
  /** Once, when the time runs out. Not for one that was up when it was set, so it may draw the view anew. */
  onEnd?: () => unknown;
  /** With each time that is shown, the first too. */
  onTick?: (seconds: number) => unknown;
}

/** Every `countdown()` of a package is one. It runs on the server's time, and only while it is on stage. */
export class VQCountdown extends UI_Countdown.Base {
  words = "{time}";
  timeColor = "";

  private endTime = 0;
  /** There while it counts. */
  private run: CountdownOptions | undefined = undefined;

  get secondsLeft(): number {
    return Math.max(0, Math.ceil(this.endTime - ServerTime.serverMS / 1000));
  }

  /** `endTime` is in the server's seconds. Each call replaces the last. */
  until(endTime: number, options: CountdownOptions = {}): void {
    // A view may be drawn anew between the end and the tick that tells of it.
    const isOwed = this.run !== undefined && endTime === this.endTime;
    this.endTime = endTime;
    this.run = this.secondsLeft > 0 || isOwed ? options : undefined;
    this.wait();
    this.draw(options);
  }

  /** Stops counting, and reads `text`. */
  stop(text = ""): void {
    this.run = undefined;
    this.wait();
    this.write(text);
  }

  protected override stageChanged(): void {
    super.stageChanged();
    // A frame later: the view that comes back may be about to give it another time.
    this.wait(0);
  }

  private wait(ms = 1000 - (ServerTime.serverMS % 1000)): void {
    if (this.run && this.onStage) timer.once(ms, this, this.tick);
    else timer.clear(this, this.tick);
  }

  private tick(): void {
    const { run } = this;
    if (!run) return;
    const isUp = this.secondsLeft === 0;
    if (isUp) this.run = undefined;
    this.wait();
    this.draw(run);
    if (isUp) run.onEnd?.();
  }

  private draw({ words = this.words, format = usualTime, ended, onTick }: CountdownOptions): void {
    const left = this.secondsLeft;
    const time = `[color=${this.timeColor}]${format(left)}[/color]`;
    this.write(left === 0 && ended !== undefined ? ended : words.replace("{time}", time));
    onTick?.(left);
  }

  private write(text: string): void {
    this.m_title.text = text;
    this.m_icon.internalVisible = text !== "";
  }
}

const usualTime = (seconds: number): string =>
  seconds >= SECONDS_PER_DAY
    ? ServerTime.getTimeText2(seconds)
    : DateUtil.getHMS_countdown(seconds);

UI_Countdown.bind(VQCountdown);
