/*
 * Draws the two kinds of bars for the dog's figures: satiety or mood, and the heart with its
 * level. The first goes straight to a value or runs there on request. The heart keeps what it
 * shows apart from its goal, and `run` calls itself after each stretch until the two agree.
 */
import { type Callback, runCallback, tweens, tweenSeconds } from "../../../../engine";
import { UI_FriendshipBar, UI_NeedsBar } from "../../../res/ui/VQDogHouseView";
import { VQPartnerInteractIntimacyTbl } from "../../tbl";
import { dogSettings, MOST_MOOD } from "./rules";
import { DogBar } from "./VQDogTypes";

const FILL_SECONDS = 0.6;
/** One stretch of the heart's bar; a new level takes two. */
const INTIMACY_SECONDS = 1;

const signs: Record<DogBar, string> = { [DogBar.Satiety]: "feed", [DogBar.Mood]: "smile" };

export class VQDogNeedsBar extends UI_NeedsBar.Base {
  kind = DogBar.Satiety;

  /** With `animate` it runs to the value, and then calls back once. */
  setData(kind: DogBar, value: number, title?: string, animate = false, done?: Callback): void {
    this.kind = kind;
    this.m_icon.icon = `dynamic/sign/${signs[kind]}.png`;
    this.m_progress.max = kind === DogBar.Mood ? MOST_MOOD : dogSettings().satiety_max;
    if (title !== undefined) this.setTitle(title);
    if (animate) this.m_progress.tweenValue(value, FILL_SECONDS, done);
    else {
      this.m_progress.value = value;
      // The callback comes without animation as well, so a caller that waits for it is never left
      // hanging.
      runCallback(done);
    }
  }

  setTitle(title: string): void {
    this.m_title.text = title;
  }
}
UI_NeedsBar.bind(VQDogNeedsBar);

interface Closeness {
  iLv: number;
  iNum: number;
}

/** The heart. It runs from what it has shown to what is true now, level by level. */
export class VQDogFriendshipBar extends UI_FriendshipBar.Base {
  /**
   * Undefined until the first `show`, which therefore draws its figures at once instead of running
   * up to them.
   */
  private shown: Closeness | undefined = undefined;
  private goal: Closeness = { iLv: 0, iNum: 0 };
  private isRunning = false;

  show(iLv: number, iNum: number): void {
    this.goal = { iLv, iNum };
    if (!this.shown) this.draw(iLv, iNum);
    else if (!this.isRunning) this.run();
  }

  override dispose(): void {
    // A tween that went on would draw on a disposed bar.
    tweens.stop(this);
    super.dispose();
  }

  private run(): void {
    const { shown = this.goal, goal } = this;
    this.isRunning = shown.iLv !== goal.iLv || shown.iNum !== goal.iNum;
    if (!this.isRunning) return;
    const rises = goal.iLv > shown.iLv;
    // On a rise the bar first fills up at the old level. From level 2 with 30 to level 3 with 10
    // it runs from 30 to the need of level 2, is drawn as level 3 with 0, and then runs to 10.
    // When the level falls, it runs to the new number first and then changes the level.
    const end = rises ? needOf(shown.iLv) : goal.iNum;
    tweenSeconds.value(shown.iNum, end, INTIMACY_SECONDS, (now) => this.draw(shown.iLv, now), {
      owner: this,
      onComplete: () => {
        if (rises) this.draw(shown.iLv + 1, 0);
        else this.draw(goal.iLv, end);
        this.run();
      },
    });
  }

  private draw(iLv: number, iNum: number): void {
    // A need of 0 means that no level follows: the bar then gets 1 as its maximum, and is full as
    // soon as there is any closeness.
    const need = needOf(iLv);
    this.shown = { iLv, iNum };
    this.m_level.text = `${iLv}级`;
    this.m_title.text = need > 0 ? `${Math.round(iNum)}/${need}` : "已满级";
    this.m_progress.max = need || 1;
    this.m_progress.value = need > 0 ? iNum : Number(iNum > 0);
  }
}
UI_FriendshipBar.bind(VQDogFriendshipBar);

const needOf = (level: number): number => VQPartnerInteractIntimacyTbl.getNeedExpByLevel(level);
