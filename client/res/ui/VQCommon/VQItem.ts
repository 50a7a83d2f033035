import { loops, measures } from "../../../../art/parts";
import { component, controller, group, loader, transition } from "../../../../engine";
import type { VQItem } from "../../../src/module/item/VQItem";
import type { VQPetEquipIcon } from "../../../src/module/VQPetEquip/VQPetEquipIcon";
import { labelled } from "./labels";
import { PACKAGE, part, traitsOf } from "./parts";
import { reddot } from "./Reddot";
import { styled } from "./texts";
import { QualitySign } from "./values";

const SIDE = measures.cells.grid;
const SWEEP_SECONDS = 0.6;
/** The side of a star, as a share of the cell's. */
const STAR = 0.22;

const declareCell = (name: string) =>
  component(
    PACKAGE,
    name,
    group(
      { width: SIDE, height: SIDE, pivot: 0.5, opaque: true },
      {
        empty: part("emptyCell", { inset: 0 })
          .shownOn("m_state", "empty", "add")
          .on("m_state", { add: { state: "new" } })
          .late(),
        filled: group(
          { inset: 0, touchable: false },
          {
            /** The quality's frame. */
            m_bg: loader("", { inset: 0, fill: "stretch" }),
            /** Glows behind and over the picture. */
            m_effectBg: loader("", { inset: 0 }).late(),
            m_icon: loader("", { inset: SIDE * 0.12 }),
            m_effect: loader("", { inset: 0 }).late(),
            gleam: part("gleam", { centerX: 0, top: 8, bottom: 8, width: 56, alpha: 0 }),
            m_stars: part("starsOnDark", { centerX: 0, bottom: 4, visible: false }).late(),
            m_count: styled(traitsOf("cell").style)("", {
              left: 8,
              right: 10,
              bottom: 0,
              minFontSize: 0,
              markup: true,
            }),
            m_level: labelled("nameStrip", "", {
              left: 4,
              top: 4,
              height: 38,
              visible: false,
            })
              .with({ padding: [0, 8] })
              .late(),
            m_quality: QualitySign.with({ left: -6, top: -6 }).late(),
            /** A mark such as "first time", in the upper right corner. */
            m_extra: loader("", { right: -6, top: -6, width: 64, height: 64 }).late(),
            cover: part("cellCover", { inset: 0, state: "done" })
              .shownOn("m_state", "claimed", "locked")
              .on("m_state", { locked: { state: "disabled" } })
              .late(),
          },
        ).shownOn("m_state", "normal", "claimed", "locked"),
        m_select: part("cellRing", { inset: 0, visible: false, touchable: false }).late(),
        m_red: reddot().late(),
        m_state: controller("normal", "claimed", "locked", "empty", "add"),
        /** For a list of rewards, which knows two states only: page 1 is claimed. */
        m_c4: controller(2),
        m_shine: transition(
          [
            {
              target: "gleam",
              duration: SWEEP_SECONDS,
              from: { offsetX: -24 },
              to: { offsetX: 24 },
            },
            { target: "gleam", duration: SWEEP_SECONDS / 2, to: { alpha: 0.8 } },
            {
              target: "gleam",
              at: SWEEP_SECONDS / 2,
              duration: SWEEP_SECONDS / 2,
              to: { alpha: 0 },
            },
          ],
          { duration: loops.shine / 1000 },
        ),
      },
    ),
  );

const declaration = declareCell("VQItem");

/** The look of an item's cell. What it shows for a reward is told by the class that extends it. */
export class ItemCellLook extends declaration.Base {
  private isShining = false;

  /** 112 in a row, 144 to 160 in a grid, 200 on display. Unlike `zoom`, it keeps the texts readable. */
  get side(): number {
    return this.width;
  }
  set side(side: number) {
    this.setSize(side, side);
    this.m_icon.set({ inset: side * 0.12 });
    this.m_count.fontSize = Math.max(30, Math.round((34 * side) / 144));
  }

  /** The stars at its foot; 0 shows none. */
  get starCount(): number {
    const stars = this.ifMade("m_stars");
    return stars?.visible ? stars.count : 0;
  }
  set starCount(count: number) {
    const stars = count > 0 ? this.m_stars : this.ifMade("m_stars");
    if (stars) stars.visible = count > 0;
    if (count === 0) return;
    const height = Math.round(this.side * Math.min(STAR, 0.92 / count));
    this.m_stars.set({ count, value: count, width: count * height, height });
  }

  /** In its upper left corner; the empty text shows nothing. */
  get levelText(): string {
    return this.ifMade("m_level")?.text ?? "";
  }
  set levelText(text: string) {
    const level = text ? this.m_level : this.ifMade("m_level");
    level?.set({ text, visible: text !== "" });
  }

  /** The light that runs over things of the highest quality. */
  get shining(): boolean {
    return this.isShining;
  }
  set shining(on: boolean) {
    this.isShining = on;
    this.shine();
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.shine();
  }

  private shine(): void {
    if (!this.isShining || !this.onStage) this.m_shine.stop();
    else if (!this.m_shine.playing) this.m_shine.play(null, -1);
  }
}

/** Only an `ItemCellLook` until the game has loaded `VQItem`. */
export const UI_VQItem = declaration.as<VQItem>();
declaration.bind(ItemCellLook);

export const itemCell = (side: number = SIDE) => UI_VQItem.with({ side });

/** The same look under an address of its own, for the class `VQPetEquipIcon`. */
export const UI_VQPetEquipIcon = declareCell("VQPetEquipIcon").as<VQPetEquipIcon>();
