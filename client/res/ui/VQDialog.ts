/*
 * Lays out story dialogue: a screen with a list of spoken lines, and the line itself with its
 * bust, paper, name plate and text. A line is steered by two controllers, `m_c1` for the side of
 * the speaker and `m_c2` for its progress from "revealing" through "whole" to "past". Members that
 * come later lie above earlier ones, and both components rely on that: the paper hides the foot of
 * the bust, and the bar stays above the mask that covers the list.
 */
import { veils } from "../../../art/parts";
import { type Box, rect, svg, vertical } from "../../../art/svg";
import {
  component,
  controller,
  type Drawing,
  group,
  image,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import type { VQDialogItem } from "../../src/module/VQDialog/VQDialogItem";
import {
  caption,
  dim,
  icon,
  labelled,
  onDark,
  onPaper,
  part,
  screen,
  sign,
  styled,
  traitsOf,
  widget,
} from "./VQCommon";

const PACKAGE = "VQDialog";
/**
 * The paper and its margin take 236 + 14 = 250 of this, which leaves 370 above for whoever stands
 * there; the bust, at top −378, reaches 8 past it.
 */
export const LINE_HEIGHT = 620;
export const PAPER_HEIGHT = 236;
/** A bust is this large; its foot is hidden behind the paper. */
const ROLE = { width: 572, height: 410, top: -378 };
/**
 * A narrow strip is enough, as the shade changes only from top to bottom and the image is
 * stretched over the screen's width.
 */
const DUSK_BOX: Box = [0, 0, 8, 256];
/**
 * Half of one bob: down in 0.45 s and up again in 0.45, so a round lasts 0.9 s.
 */
const BOB_SECONDS = 0.45;
const OUT_OF_LIGHT = { past: { color: "#7F93A0" } };

/** The screen's own buttons sink into the dark where the speakers stand. */
const dusk: Drawing = {
  key: "dialog dusk",
  box: DUSK_BOX,
  soft: true,
  // Clear at the top, 0.8 dark at 55 per cent of the height and 0.95 at the foot. Drawn 1500 high,
  // that puts the middle stop 825 down.
  svg: () => {
    const { colour } = veils.dim;
    const shade = vertical([0, colour, 0], [0.55, colour, 0.8], [1, colour, 0.95]);
    return svg(rect(...DUSK_BOX, 0, shade), DUSK_BOX);
  },
};

/**
 * The two places mirror each other in the box, which is 1080 − 48 = 1032 wide: on the left the
 * bust starts 130 in, on the right it ends at 330 + 572 = 902, again 130 from the edge. "middle"
 * has no entry, so there the bust keeps the left place and is not hidden by this controller.
 */
const bust = loader("", { ...ROLE, x: 130 })
  .on("m_c1", { right: { x: 330, flipX: true } })
  .on("m_c2", OUT_OF_LIGHT);

export const UI_VQDialogItem = component(
  PACKAGE,
  "VQDialogItem",
  group(
    { width: 1080, height: LINE_HEIGHT },
    {
      m_box: group(
        { left: 24, right: 24, bottom: 14, height: PAPER_HEIGHT },
        {
          m_role: bust,
          /** What is spoken of, or speaks; it stands where no speaker does. */
          m_things: stack(
            { x: 600, top: -340, width: 360, height: 360 },
            {
              light: part("light", { inset: -40 }).shownOn("m_c2", "revealing", "whole"),
              m_thing: icon("", 250, { centerX: 0, bottom: 22 })
                .with({ stands: true })
                .on("m_c2", OUT_OF_LIGHT),
            },
          ),
          m_bg: part("storyBox", { inset: 0 }).on("m_c2", { past: { color: "#B4B9B6" } }),
          m_content: styled(traitsOf("storyBox").style)("", {
            left: 68,
            right: 68,
            top: 58,
            bottom: 28,
            wrap: true,
            markup: true,
            leading: 10,
            valign: "top",
          }).on("m_c1", { middle: { align: "center", valign: "middle", offsetY: -15 } }),
          m_name: labelled("namePlate", "", { left: 36, top: -46, minWidth: 260, maxWidth: 520 }),
          m_next: sign("down", 56, { right: 36, bottom: 26, color: onPaper.warning }).shownOn(
            "m_c2",
            "whole",
          ),
        },
      ),
      /** The line's `orientation`. */
      m_c1: controller("middle", "left", "right"),
      m_c2: controller("revealing", "whole", "past"),
      bob: transition(
        [
          { target: "m_next", duration: BOB_SECONDS, to: { offsetY: 10 } },
          { target: "m_next", at: BOB_SECONDS, duration: BOB_SECONDS, to: { offsetY: 0 } },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);

/**
 * `m_button` has the pages "up" and "selected"; the second changes the colour of the title and
 * leaves the icon as it is.
 */
const barButton = (title: string, name: "skip" | "auto") =>
  widget(
    "BarButton",
    row(
      { height: 96, gap: 10, padding: [0, 36] },
      {
        m_title: caption(title, { fontSize: 38 }).on("m_button", {
          selected: { color: onDark.value },
        }),
        m_icon: sign(name, 44),
        m_button: controller("up", "selected"),
      },
    ),
    UIButton,
  );

/**
 * The list starts with no height and is held by its bottom edge, so it has to be given a height
 * before lines can be seen, and it then grows upwards. `m_mask` lies over the list and takes the
 * presses; `bar` must stay after it, or its two buttons could no longer be reached.
 */
export const UI_VQDialogView = component(
  PACKAGE,
  "VQDialogView",
  screen({
    m_bg: group(
      { inset: 0 },
      {
        veil: dim(),
        dusk: image(dusk, { left: -8, right: -8, bottom: -8, height: 1500, bleed: true }),
      },
    ),
    m_list: list(UI_VQDialogItem.as<VQDialogItem>(), {
      centerX: 0,
      bottom: 150,
      width: 1080,
      height: 0,
    }),
    m_mask: group({ inset: 0, bleed: true, opaque: true }, {}),
    bar: row(
      { right: 36, top: 90 },
      {
        m_img_tiao: part("strip", { inset: 0 }),
        m_btn_autoNext: barButton("自动", "auto"),
        m_btn_skip: barButton("跳过", "skip"),
      },
    ),
  }),
);
export type UI_VQDialogView = UI<typeof UI_VQDialogView>;
