import { onDark, onPaper, qualities } from "../../../../art/parts";
import {
  type BoxOptions,
  type Common,
  component,
  type Controller,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
  type UIList,
} from "../../../../engine";
import { face } from "./buttons";
import { icon, PACKAGE, part, traitsOf, widget } from "./parts";
import { caption, heading, numberText, styled } from "./texts";

/** The signs of the three kinds of fighters, by their type from 1. */
export const TYPE_SIGNS = ["pets", "settings", "soulLamp"] as const;

/** What something costs: `m_icon`, what there is in `m_have`, and `m_need` ("/3280"). Red on the page "lacking". */
export function costLine(url = "", { dark = false, ...place }: Common & { dark?: boolean } = {}) {
  const words = dark ? caption : heading;
  const [second, lacking] = dark
    ? [onDark.second, onDark.lacking]
    : [onPaper.second, onPaper.warning];
  return widget(
    "CostLine",
    row(place, {
      m_icon: icon(url, 64, { margin: [0, 10, 0, 0] }),
      m_have: words("", { fontSize: 44 }).on("m_state", { lacking: { fill: lacking } }),
      m_need: words("", { fontSize: 44, color: second }),
      m_state: controller("enough", "lacking"),
    }),
  );
}

/** How much there is of a currency: `icon` and `title`. `grayed` takes the plus away. */
export const currency = (url = "", options?: Common) =>
  widget(
    "Currency",
    group(
      { width: 282, height: 64, ...options },
      {
        m_bg: face("currency"),
        m_icon: icon(url, 72, { left: -12, centerY: 0 }),
        m_title: styled(traitsOf("currency").style)("", {
          left: 62,
          right: 60,
          centerY: 0,
          minFontSize: 0,
        }).on("m_button", {
          disabled: { right: 22 },
        }),
        m_button: controller("up", "down", "selected", "disabled"),
      },
    ),
    UIButton,
  );

/** `count` stars, of which `value` are lit. */
export const stars = (
  count = 5,
  { side = 54, dark = false, ...place }: Common & { side?: number; dark?: boolean } = {},
) =>
  part(dark ? "starsOnDark" : "stars", {
    width: count * (side + 2),
    height: side,
    count,
    value: 0,
    ...place,
  });

const GRADES = Object.keys(qualities).map(Number);

/** Page n of `m_style` is grade n + 1. */
const gradedStar = (side: number) =>
  part("star", { width: side, height: side }).on(
    "m_style",
    Object.fromEntries(GRADES.map((quality) => [quality - 1, { quality }])),
  );

export const SkillStar = component(PACKAGE, "SkillStar", {
  m_icon: gradedStar(36),
  m_style: controller(GRADES.length),
});

export const BigStar = component(
  PACKAGE,
  "BigStar",
  stack({
    m_icon: gradedStar(64),
    m_title: numberText("", { margin: [6, 0, 0, 0] }),
    m_style: controller(GRADES.length),
  }),
);

/** A level as small stars, or on page 1 of `m_starNum` as one big star with its number. A box: the fields are the cell's. */
export const skillStars = (options?: BoxOptions) =>
  stack(
    { height: 64, touchable: false, ...options },
    {
      m_star: list(SkillStar, { layout: "row", scroll: false, columnGap: 2 }).shownOn(
        "m_starNum",
        0,
      ),
      m_bigStar: BigStar.shownOn("m_starNum", 1),
      m_starNum: controller(2),
    },
  );

export interface SkillStars {
  m_star: UIList<UI<typeof SkillStar>>;
  m_bigStar: UI<typeof BigStar>;
  m_starNum: Controller;
}

/** The grade's character and the plus level. `m_c1`: 0 hidden, 1 the grade alone, 2 with a plus level. */
export const QualitySign = component(
  PACKAGE,
  "QualitySign",
  row(
    { height: 52, touchable: false },
    {
      m_qualityIcon: icon("", 52).shownOn("m_c1", 1, 2),
      m_plusNum: loader("", { width: 56, height: 44 }).shownOn("m_c1", 2),
      m_c1: controller(3),
    },
  ),
);
