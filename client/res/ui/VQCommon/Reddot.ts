import { loops, measures } from "../../../../art/parts";
import {
  type Callback,
  component,
  controller,
  runCallback,
  stack,
  transition,
  type UIComponent,
} from "../../../../engine";
import { PACKAGE, part } from "./parts";
import { styled } from "./texts";

const MOST_SHOWN = 99;
/** A screen full of beating dots is restless: only so many move. */
const MOST_BEATING = 3;
const HALF_BEAT = loops.redDot / 2000;

/** The page for each type of red dot that has one of its own. */
const STYLES: Record<number, "count" | "arrow" | "green" | undefined> = {
  1: "count",
  5: "arrow",
  6: "green",
};

/** The type of a dot that counts and shows nothing. */
const QUIET = 8;

/** How far a circle's rim at the upper right is from the corner of its box, of its side. */
const RIM = 0.14;

const beating = new Set<ReddotBadge>();

const declaration = component(
  PACKAGE,
  "Reddot",
  stack(
    { width: 30, height: 30, pivot: 0.5, touchable: false, visible: false },
    {
      m_icon: part("redDot")
        .shownOn("m_style", "dot", "green", "arrow")
        .on("m_style", { green: { part: "greenDot" }, arrow: { part: "upDot" } }),
      number: stack(
        { right: -5, centerY: 0, minWidth: 40, height: 40, padding: [0, 10] },
        {
          pill: part("redCount", { inset: 0 }),
          m_count: styled({ size: 30, weight: 700, fill: "#FFFFFF" })(),
        },
      ).shownOn("m_style", "count"),
      m_style: controller("dot", "count", "green", "arrow"),
      m_t0: transition([
        { target: "m_icon", duration: HALF_BEAT, to: { scale: 1.16 }, ease: "quadInOut" },
        {
          target: "m_icon",
          at: HALF_BEAT,
          duration: HALF_BEAT,
          to: { scale: 1 },
          ease: "quadInOut",
        },
      ]),
    },
  ),
);

/** The badge that the tree of red dots drives. A view may also just set its `visible` or its `count`. */
export class ReddotBadge extends declaration.Base {
  /** Hears each count that the tree gives it. A `Handler` must not be a one-shot. */
  numChangeCallback: Callback<[count: number]> | null = null;
  private shownCount = 0;
  private isQuiet = false;
  private isOnGrey = false;

  /** At 0 the badge is hidden. */
  get count(): number {
    return this.shownCount;
  }
  set count(count: number) {
    this.shownCount = count;
    this.m_count.text = count > MOST_SHOWN ? `${MOST_SHOWN}+` : String(count);
    this.visible = count > 0 && !this.isQuiet;
  }

  override get visible(): boolean {
    return super.visible;
  }
  override set visible(on: boolean) {
    super.visible = on;
    this.beat();
  }

  /** Shown as the blue arrow: something can be made better for what the player has. */
  set improves(on: boolean) {
    this.callFor(false, on);
  }

  /** Red while something is there for the taking, else the arrow while something can be made better. */
  callFor(isDue: boolean, canImprove: boolean): void {
    this.m_style.selectedPage = isDue ? "dot" : "arrow";
    this.visible = isDue || canImprove;
  }

  override onConstruct(): void {
    this.m_icon.pivot = 0.5;
  }

  reddotCountChanged(node: { count: number }): void {
    this.count = node.count;
    runCallback(this.numChangeCallback, node.count);
  }

  /** The general type leaves the badge as it was declared. */
  setType(_node: unknown, type: number): void {
    const { m_style: style } = this;
    if (this.isQuiet !== (type === QUIET)) {
      this.isQuiet = !this.isQuiet;
      this.visible = this.shownCount > 0 && !this.isQuiet;
    }
    style.selectedPage = STYLES[type] ?? (style.selectedPage === "count" ? "count" : "dot");
    this.beat();
  }

  /** What cannot be done calls for nothing. */
  fallSilentOn(button: UIComponent): void {
    const face = button.getController("button");
    if (!face?.hasPage("disabled")) return;
    face.addLook(() => {
      this.isOnGrey = face.selectedPage === "disabled";
      this.showOrHide();
      this.beat();
    });
  }

  override dispose(): void {
    beating.delete(this);
    super.dispose();
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.beat();
  }

  protected override get mayBeSeen(): boolean {
    return super.mayBeSeen && !this.isOnGrey;
  }

  private beat(): void {
    // What can wait keeps still.
    if (!this.onStage || !this.mayBeSeen || this.m_style.selectedPage === "arrow") {
      if (beating.delete(this)) this.m_t0.stop();
    } else if (!beating.has(this) && beating.size < MOST_BEATING) {
      beating.add(this);
      this.m_t0.play(null, -1);
    }
  }
}

export const Reddot = declaration
  .as(ReddotBadge)
  .setup((badge, { owner, whenReady }) => whenReady.push(() => badge.fallSilentOn(owner)));
declaration.bind(ReddotBadge);

/** On the rim of something round with this side, not in the air beside it. */
export const rimReddot = (side: number) => reddot("dot", Math.round(side * RIM));

/** A badge on the upper right corner of the box that it stands in. Hidden until it has a count. */
export const reddot = (
  style: "dot" | "count" | "arrow" = "dot",
  inside: number = measures.redDot,
) =>
  Reddot.with({ right: inside - 15, top: inside - 15 }).setup(
    (badge) => (badge.m_style.selectedPage = style),
  );

/** For a tab with a look of its own: the open one calls no longer. */
export const tabReddot = (place: { right?: number; top?: number } = {}) =>
  reddot()
    .with(place)
    .on("m_button", { selected: { alpha: 0 } });
