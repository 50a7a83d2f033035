/** Above the field: both sides, the round, the clock. */
import { column, component, group, loader, type UI } from "../../../../engine";
import {
  caption,
  chip,
  chosenName,
  numberText,
  onDark,
  part,
  playerHead,
  progressBar,
  strip,
  styled,
  texts,
} from "../VQCommon";

export const PACKAGE = "VQBattle";

const HEAD = 132;
const PLATE = { width: 334, height: 78 };
/** The plate begins under the portrait. */
const TUCKED = 96;

const side = (isEnemy: boolean) => {
  const [near, far] = isEnemy ? (["right", "left"] as const) : (["left", "right"] as const);
  return component(
    PACKAGE,
    isEnemy ? "EnemySide" : "OwnSide",
    group(
      { width: TUCKED + PLATE.width - 28, height: HEAD, touchable: false },
      {
        plate: part(isEnemy ? "enemyPlate" : "ownPlate", {
          [near]: TUCKED - 28,
          top: 32,
          ...PLATE,
        }),
        // Beside the portrait's frame. Upwards there is room for a second line.
        m_name: caption("", {
          ...chosenName,
          ...{ [near]: HEAD + 28, [far]: 30, top: 0, height: 76 },
          fontSize: 34,
          align: near,
          valign: "bottom",
        }),
        m_hp: progressBar(isEnemy ? "cinnabar" : "jade", {
          [near]: HEAD + 4,
          top: 76,
          width: 232,
          height: 28,
        }),
        m_head: playerHead(HEAD).with({ [near]: 0, top: 0 }),
      },
    ),
  );
};
export const OwnSide = side(false);
export const EnemySide = side(true);

export const RoundPlate = component(
  PACKAGE,
  "RoundPlate",
  column(
    { width: 184, height: 112, justify: "center", pivot: 0.5, touchable: false },
    {
      bg: part("namePlate", { inset: 0 }),
      word: caption("回合", { fontSize: 30, color: onDark.value, margin: [0, 0, -12, 0] }),
      m_title: styled({ ...texts.title, size: 46, spacing: 0 })("", { maxWidth: 170 }),
    },
  ),
);

/** In place of the enemy's side while a team fights its boss. */
export const TeamBossBar = component(
  PACKAGE,
  "TeamBossBar",
  group(
    { width: 720, height: 120, touchable: false },
    {
      m_name: caption("", { centerX: 0, top: 0, fontSize: 40 }),
      frame: part("bossBar", { left: 0, right: 0, bottom: 0, height: 64 }),
      m_hp: progressBar("cinnabar", {
        ...{ centerX: 0, bottom: 14, width: 652, height: 36 },
        titleType: "none",
      }),
      m_effect: loader("", { left: 20, right: 20, bottom: -20, height: 104, visible: false }),
      m_percent: numberText("", { left: 0, right: 0, bottom: 14, height: 36 }),
    },
  ),
);

/** One player of a team's fight. */
export const TeamLineHead = component(
  PACKAGE,
  "TeamLineHead",
  column(
    // Wide enough for four letters and the dots of a longer name.
    { width: 154, gap: 18, touchable: false },
    { m_head: playerHead(84), m_name: caption("", { fontSize: 30, maxWidth: 154 }) },
  ),
);
export type TeamLineHead = UI<typeof TeamLineHead>;

export const clockStrip = () => strip("00:00", { height: 48, minWidth: 132, fontSize: 30 });
export const scoreChip = () => chip("", "dark", { fontSize: 30 });
