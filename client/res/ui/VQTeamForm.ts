/** The formation of a team: a terrace of twelve platforms, and who stands on them. */
import {
  column,
  component,
  controller,
  group,
  holder,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import { body, caption, chip, chosenName, part, sign } from "./VQCommon";

const PACKAGE = "VQTeamForm";

/** The box of whoever stands there, above the middle of the floor. */
const FIGURE = { width: 200, height: 210 } as const;

/** What somebody says over his hero's head. It is no wider than his column. */
const Bubble = component(
  PACKAGE,
  "Bubble",
  stack(
    { padding: [14, 24, 20, 24], pivotY: 1, pivotAsAnchor: true, touchable: false },
    {
      bg: part("speechBubble", { inset: 0, pivot: 0.5 }).on("m_side", { 1: { scaleX: -1 } }),
      /** Its tail is at 0 the left, 1 the right. */
      m_side: controller(2),
      m_say: body("", { markup: true, wrap: true, maxWidth: 224, fontSize: 32 }),
      m_ani_say: transition([
        { visible: true, duration: 0.22, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
        { at: 4, duration: 0.25, to: { alpha: 0 } },
      ]),
    },
  ),
);

/** What a hero's or a pet's platform shows. */
export interface PlatformData {
  groupIdx: number;
  /** In the member's position list. */
  rowIdx: number;
  /** 9 the hero, from 1 a pet of the member's list, 0 an empty place that can be filled, -1 nobody. */
  pos: number;
  /** A tap offers another pet. */
  petSwitch: boolean;
}

/** Its origin is the middle of its floor. */
const PlatformBox = component(
  PACKAGE,
  "Platform",
  group(
    { width: 0, height: 0 },
    {
      /** Jade under the player's own column, gold where a unit would be dropped. */
      m_floor: holder({ x: 0, y: 0, touchable: false }).shownOn("m_c1", 1),
      m_floor_drop: holder({ x: 0, y: 0, touchable: false }).shownOn("m_drop", 1),
      m_point0: holder({ x: 0, y: 0 }),
      m_point1: holder({ x: 0, y: 0 }),
      m_point2: holder({ x: 0, y: 0 }),
      m_point3: holder({ x: 0, y: 0 }),
      m_spine0: holder({ x: -60, y: -60, width: 120, height: 120, touchable: false }),
      m_spine: holder({
        x: -FIGURE.width / 2,
        y: 4 - FIGURE.height,
        ...FIGURE,
        opaque: true,
      }).on("m_c4", { 2: { y: -FIGURE.height / 2 - 12 } }),
      plus: sign("plus", 64, { x: -32, y: -44, color: "#E9FFF4", touchable: false }).shownOn(
        "m_isEmpty",
        1,
      ),
      /** At his feet: over his head it would lie on whoever stands before the team. */
      m_label: group(
        { x: -120, y: 10, width: 240, height: 46, opaque: true },
        {
          words: column(
            // Below it stands whoever is nearer: a second line goes up.
            { centerX: 0, bottom: 1, gap: 14, touchable: false },
            {
              ready: chip("已就绪", "jade", { height: 46 }).shownOn("m_c3", 1).shownOn("m_c4", 1),
              name: row(
                { gap: 4 },
                {
                  m_txt_name: caption("", { ...chosenName, fontSize: 30, maxWidth: 220 }),
                  swap: sign("swap", 34).shownOn("m_c2", 1),
                },
              ),
            },
          ),
        },
      ),
      m_bubble: Bubble.with({ x: 0, y: -190, visible: false }),
      /** 1: it belongs to the player. */
      m_c1: controller(2),
      /** 1: a tap offers another pet. */
      m_c2: controller(2),
      /** 1: its owner is ready. */
      m_c3: controller(2),
      /** 0 pet, 1 hero, 2 soul vessel. */
      m_c4: controller(3),
      /** 1: it would take what is being dragged. */
      m_drop: controller(2),
      m_isEmpty: controller(2),
    },
  ),
);
export class TeamPlatform extends PlatformBox.Base {
  override data: PlatformData | undefined = undefined;
}
const Platform = PlatformBox.as(TeamPlatform);

/** The enemy of one column. */
const ColumnFoe = component(
  PACKAGE,
  "ColumnFoe",
  group(
    { width: 240, height: 230, touchable: false },
    {
      m_img: loader("", { centerX: 0, bottom: 10, width: 200, height: 210 }),
      fire: chip("火", "red", { right: 10, top: 6, height: 46 }).shownOn("m_element", 1),
      ice: chip("冰", "azure", { right: 10, top: 6, height: 46 }).shownOn("m_element", 2),
      wind: chip("风", "jade", { right: 10, top: 6, height: 46 }).shownOn("m_element", 3),
      /** Its element; 0 is none. */
      m_element: controller(4),
    },
  ),
);
export type ColumnFoe = UI<typeof ColumnFoe>;

/** The terrace is as large as its drawing; `VQTeamForm` puts the platforms on it. */
export const TeamFormation = component(
  PACKAGE,
  "TeamFormation",
  group(
    { width: 1080, height: 940 },
    {
      m_terrace: loader("", { inset: 0, touchable: false }),
      foes: row(
        { centerX: 0, y: -216, gap: 40, touchable: false },
        { m_foe0: ColumnFoe, m_foe1: ColumnFoe, m_foe2: ColumnFoe },
      ).shownOn("m_boss", 0),
      boss: group(
        { centerX: 0, y: -330, width: 460, height: 370, touchable: false },
        {
          m_img_boss: loader("", { centerX: 0, bottom: 10, width: 340, height: 340 }),
          m_spine_boss: holder({ inset: 0 }),
        },
      ).shownOn("m_boss", 1),
      m_tbl1: Platform,
      m_tbl2: Platform,
      m_tbl3: Platform,
      m_tbl4: Platform,
      m_tbl5: Platform,
      m_tbl6: Platform,
      m_tbl7: Platform,
      m_tbl8: Platform,
      m_tbl9: Platform,
      m_tbl10: Platform,
      m_tbl11: Platform,
      m_tbl12: Platform,
      /** Over all figures: whoever is nearer may be tall. */
      m_labels: holder({ inset: 0 }),
      /** Whoever speaks is heard over all. */
      m_talk: holder({ inset: 0, touchable: false }),
      /** What is lifted hangs here, above everybody. */
      m_dragArea: holder({ inset: 0, touchable: false }),
      /** 1: one boss in place of a foe for each column. */
      m_boss: controller(2),
    },
  ),
);
export type TeamFormation = UI<typeof TeamFormation>;
