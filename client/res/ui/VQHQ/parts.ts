/** What the screens of the souls share. */
import {
  column,
  component,
  controller,
  group,
  holder,
  loader,
  type Members,
  row,
  type UI,
  UIButton,
  stack,
} from "../../../../engine";
import {
  caption,
  dim,
  heading,
  icon,
  itemCell,
  note,
  part,
  reddot,
  screen,
  headingOnDark,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { closers } from "../VQCommon/closers";

export const PACKAGE = "VQHQ";

/** Height of the deck at the foot. */
export const DECK = 170;

export const soulURL = (name: string): string => `dynamic/icon/VQHorcrux/${name}.png`;

/** The back of a page: a drawn place, chosen by the code. */
export const placeOf = (name: string) =>
  steadyPicture(`dynamic/ui/uibg/${name}.jpg`, { bleed: true });

/** Where a lamp or a plate stands: the skeleton goes into `m_spine0`, beside the unmoved `m_spine1`. */
export const stand = (x: number, y: number, zoom: number) => ({
  m_spine1: holder({ x, y, zoom }),
  m_spine0: holder({ x, y, zoom, touchable: false }),
});

/** An entry of a price: the stock over the need. */
export const CostItem = component(
  PACKAGE,
  "CostItem",
  column(
    { width: 220, gap: 2 },
    {
      m_item: itemCell(96),
      words: stack(
        { height: 42, padding: [0, 12], touchable: false },
        {
          ground: part("strip", { inset: 0 }),
          m_count: headingOnDark("", { fontSize: 30, markup: true }),
        },
      ),
    },
  ),
);
export type CostItem = UI<typeof CostItem>;

/** A skill of a lamp, with its level. */
export const SkillCell = component(
  PACKAGE,
  "SkillCell",
  row(
    { height: 128, grow: 1, gap: 16, padding: [0, 16], opaque: true },
    {
      bg: part("inset", { inset: 0 }),
      m_icon: icon("", 96),
      words: column(
        { grow: 1, align: "start", gap: 2 },
        { m_title: heading("", { fontSize: 34, fillX: true }), m_lv: note("", { fillX: true }) },
      ),
    },
  ),
  UIButton,
);
export type SkillCell = UI<typeof SkillCell>;

/** One of the six lamps; `m_state`: burning, not yet lit. `m_fight` marks the one in use. */
export const LampCell = component(
  PACKAGE,
  "LampCell",
  column(
    { width: 152, height: 168, gap: 2, opaque: true },
    {
      ring: part("cellRing", { x: 4, y: -4, width: 144, height: 144 }).shownOn("m_fight", 1),
      m_slot: itemCell(136).with({ touchable: false }),
      m_title: caption("", { fontSize: 30, maxWidth: 152 }),
      m_red: reddot(),
      m_fight: controller(2),
    },
  ),
  UIButton,
);
export type LampCell = UI<typeof LampCell>;

export const FLAME = { width: 64, height: 78 };

/** A flame of the level within its stage; `m_c1` is the colour. */
export const Flame = component(
  PACKAGE,
  "Flame",
  group(
    { ...FLAME, touchable: false, keepRoom: true },
    {
      m_icon: loader(soulURL("fire_1"), { inset: 0 }).on("m_c1", {
        1: { url: soulURL("fire_2") },
        2: { url: soulURL("fire_3") },
      }),
      m_c1: controller(3),
    },
  ),
);
export type Flame = UI<typeof Flame>;

/** A tip in the middle of the screen. A tap beside it closes it. */
export const middleTip = <D extends Members>(tip: D) =>
  screen({
    m_mask: dim(0.45),
    middle: column({ centerX: 0, centerY: 0 }, tip),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") }));
