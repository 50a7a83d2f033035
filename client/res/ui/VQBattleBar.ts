/** The bars over heads. Each has no size: its lower edge's middle is its 0, 0. */
import {
  column,
  component,
  controller,
  group,
  loader,
  row,
  stack,
  text,
  type UI,
  UIProgressBar,
} from "../../../engine";
import { caption, icon, onDark, part, texts } from "./VQCommon";

const PACKAGE = "VQBattleBar";
const HEIGHT = 24;
const EDGE = 4;
const BUFF_ICON = 40;

const around = { width: 0, height: 0 } as const;
const above = { centerX: 0, bottom: 0 } as const;

/** Its value, 0 to 100, is the pale fill that trails; "bar_c" is the life itself, scaled at once. */
const hpBar = (name: string, fill: "jadeFill" | "cinnabarFill") =>
  component(
    PACKAGE,
    name,
    group(
      { width: 140, height: HEIGHT, touchable: false },
      {
        bg: part("bar", { inset: 0 }),
        m_bar: part("lossFill", { inset: EDGE, minWidth: HEIGHT - 2 * EDGE }),
        m_bar_c: part(fill, { inset: EDGE }),
      },
    ),
    UIProgressBar,
  ).with({ value: 100 });

export const HPBar4 = hpBar("HPBar4", "cinnabarFill");
const HPBar4Own = hpBar("HPBar4Own", "jadeFill");

/** A hero in the exploration scene. */
export const HPPlayer = component(
  PACKAGE,
  "HPPlayer",
  group(around, {
    body: column(
      { ...above, gap: 2 },
      {
        m_xianren: icon("", 84, { visible: false }),
        m_xianrenDesc: caption("", { touchable: false, visible: false, color: onDark.value }),
        m_headTitle: loader("", { width: 240, height: 72, touchable: false, visible: false }),
        m_title: caption("", { touchable: false }).on("m_c1", { 2: { style: texts.page } }),
        m_hpBar: HPBar4Own.shownOn("m_c1", 0),
      },
    ),
    m_c1: controller("bar", "noBar", "steps", "noSteps"),
  }),
);
export type HPPlayer = UI<typeof HPPlayer>;

/** A monster in the exploration scene. */
export const HPMonsterExplore = component(
  PACKAGE,
  "HPMonsterExplore",
  group(
    { ...around, touchable: false },
    { m_hpBar: HPBar4.with(above).shownOn("m_c1", 0), m_c1: controller("bar", "noBar") },
  ),
);
export type HPMonsterExplore = UI<typeof HPMonsterExplore>;

const gauge = (name: string, fill: Parameters<typeof part>[0], inset: number) =>
  component(
    PACKAGE,
    name,
    group({ m_bar: part(fill, { inset, minWidth: 8 }) }),
    UIProgressBar,
  ).with({ inset: 0, max: 1 });

const Loss = gauge("LossGauge", "lossFill", EDGE);
const OwnLife = gauge("OwnGauge", "jadeFill", EDGE);
const EnemyLife = gauge("EnemyGauge", "cinnabarFill", EDGE);
const Shield = gauge("ShieldGauge", "shieldFill", 2);
const Rage = gauge("RageGauge", "goldFill", 3);

export const BuffIcon = component(
  PACKAGE,
  "BuffIcon",
  group(
    { width: BUFF_ICON, height: BUFF_ICON },
    {
      m_icon: loader("", { inset: 0 }),
      m_title: text("", { style: texts.number, fontSize: 36, right: -12, bottom: -6 }),
    },
  ),
);

/** The rank of a chief or a leader, on its band. */
const MonsterTitle = component(
  PACKAGE,
  "MonsterTitle",
  stack(
    { width: 76, height: 46 },
    {
      m_icon: loader("", { inset: 0, fill: "stretch" }),
      m_title: text("{lv=1}阶", { style: texts.number, fontSize: 26 }),
    },
  ),
);

/** A unit of a battle: its buffs, its life with the shield on it, and its rage. Gauges run 0 to 1. */
const unitBar = (name: string, width: number) =>
  component(
    PACKAGE,
    name,
    group(
      { ...around, touchable: false },
      {
        body: column(above, {
          m_buffs: row({ height: BUFF_ICON, gap: 2 }, {}),
          life: group(
            { width, height: HEIGHT },
            {
              bg: part("bar", { inset: 0 }),
              m_loss: Loss,
              m_own: OwnLife.shownOn("m_camp", "blue"),
              m_enemy: EnemyLife.shownOn("m_camp", "red"),
              m_shield: Shield.with({ inset: undefined, left: 2, right: 2, top: -4, height: 14 }),
              // Above the bar it would lie on whoever stands behind, and seem to be his.
              m_rank: MonsterTitle.with({ visible: false, right: width - 14, top: -6 }),
            },
          ),
          m_rageGroove: group(
            { width: width - 24, height: 14, margin: [-3, 0, 0, 0] },
            { bg: part("bar", { inset: 0 }), m_rage: Rage },
          ),
        }),
        m_camp: controller("blue", "red"),
      },
    ),
  );

export const HPUnit = unitBar("HPUnit", 144);
export const HPBoss = unitBar("HPBoss", 240);
export type HPUnit = UI<typeof HPUnit>;
