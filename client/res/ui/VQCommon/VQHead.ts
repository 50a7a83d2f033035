import { component, controller, group, loader } from "../../../../engine";
import type { VQHead } from "../../../src/module/VQHead/VQHead";
import { labelled } from "./labels";
import { PACKAGE, part, signURL } from "./parts";
import { reddot } from "./Reddot";

const SIDE = 132;
/** A head frame is drawn this much larger than the ring that it replaces. */
const FRAME_REACH = 0.2;
/** On a smaller head the level would hide the face. */
const LEAST_WITH_LEVEL = 80;

const declaration = component(
  PACKAGE,
  "VQHead",
  group(
    { width: SIDE, height: SIDE, opaque: true },
    {
      seat: part("medal", { inset: 0 }).on("m_c2", { empty: { state: "disabled" } }),
      somebody: group(
        { inset: 0, touchable: false },
        {
          m_icon: loader("", { inset: 8 }),
          m_ring: part("portraitRing", { inset: 0 }),
          m_frame: loader("", { inset: -SIDE * FRAME_REACH }),
          m_level: labelled("levelTag", "", {
            centerX: 0,
            bottom: -16,
            minWidth: 68,
            visible: false,
          }),
          /** The picture of the player's title, over his head. */
          m_headTitle: loader("", { centerX: 0, top: -62, width: 250, height: 60 }),
        },
      ).shownOn("m_c2", "head"),
      nobody: loader(signURL("question"), { inset: 28, alpha: 0.6 }).shownOn("m_c2", "empty"),
      m_red: reddot("dot", 18),
      m_c2: controller("head", "empty"),
    },
  ),
);

/** The look of a player's head. Whose it is, is told by the class that extends it. */
export class HeadLook extends declaration.Base {
  get side(): number {
    return this.placement.width ?? SIDE; // the width itself would settle a list for each of its heads
  }
  set side(side: number) {
    this.setSize(side, side);
    this.m_frame.set({ inset: -side * FRAME_REACH });
  }

  /** No title where something stands close over the head: the title would cover it. */
  set wearsTitle(wears: boolean) {
    this.m_headTitle.visible = wears;
  }

  /** The hero's level, on the tag at the foot; the empty text shows none, nor does a small head. */
  get levelText(): string {
    return this.m_level.text;
  }
  set levelText(text: string) {
    this.showTag("levelTag", text);
  }

  /** Which step of the titles he has reached: in red, so that nobody takes it for his level. */
  set titleStep(step: number) {
    this.showTag("redChip", step > 0 ? `衔${step}` : "");
  }

  private showTag(ground: "levelTag" | "redChip", text: string): void {
    this.m_level.m_bg.part = ground;
    this.m_level.set({ text, visible: text !== "" && this.side >= LEAST_WITH_LEVEL });
  }
}

/** Only a `HeadLook` until the game has loaded `VQHead`. */
export const UI_VQHead = declaration.as<VQHead>();
declaration.bind(HeadLook);

export const playerHead = (side = SIDE) => UI_VQHead.with({ side });
