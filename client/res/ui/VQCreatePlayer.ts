/*
 * Builds the screen on which a new player picks a head and a name, with a night scene above and a
 * form on a sheet below. The scene is laid out in fixed coordinates of 1080 by 2160 and centred,
 * so its figures, shadows and lights keep their places to one another. One table of fireflies
 * yields both the groups in the scene and the steps that move them, tied together by generated
 * names. The holders, the motto and the list stay empty here, for the view to fill.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  image,
  list,
  row,
  shape,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bannerText,
  button,
  colours,
  heading,
  inputField,
  listRow,
  pageSheet,
  part,
  playerHead,
  screen,
  strip,
} from "./VQCommon";

const PACKAGE = "VQCreatePlayer";
const SHADOW = "dynamic/figure/shadow.png";
const PLACE = "dynamic/ui/uibg/village-well.jpg";
/** Longer than any name, so that the view can tell how long one may be. */
const LONGEST_INPUT = 20;

/**
 * Any x but 0 mirrors the picture, so that equal edges meet. The neighbours stand at 1079 rather
 * than 1080 and overlap the middle by one unit, which leaves no gap at the seam.
 */
const place = (x: number) => image(PLACE, { x, y: 0, width: 1080, height: 2160, flipX: x !== 0 });

/** Where each firefly rests, and how far it strays. */
const FIREFLIES = [
  [170, 760, 50, -70],
  [330, 1010, -60, -50],
  [690, 700, 40, -90],
  [800, 880, -30, -160],
  [880, 820, 30, -190],
  [950, 1180, -70, -40],
];
const FLIGHT_SECONDS = 3.2;

/**
 * The keys `firefly0`, `firefly1` and so on are the targets in `flight`. Even ones start bright
 * and odd ones dim, so they do not all glow at once. The spark is 64 - 2 * 27 = 10 wide, and its
 * radius of 5 makes it round.
 */
const fireflies = Object.fromEntries(
  FIREFLIES.map(([x, y], at) => [
    `firefly${at}`,
    group(
      { x, y, width: 64, height: 64, alpha: at % 2 ? 0.2 : 1 },
      { halo: part("light", { inset: 0 }), spark: shape("#FFF3BE", { inset: 27, radius: 5 }) },
    ),
  ]),
);

/**
 * Out for 3.2 seconds, then back for as long. The second step must end at offset 0 and at the
 * alpha set in `fireflies`, or the endless repeat would jump: `firefly1` goes from 0.2 to 1 and
 * back to 0.2.
 */
const flight = FIREFLIES.flatMap(([, , offsetX, offsetY], at) => {
  const step = { target: `firefly${at}`, duration: FLIGHT_SECONDS, ease: "sineInOut" } as const;
  return [
    { ...step, to: { offsetX, offsetY, alpha: at % 2 ? 1 : 0.2 } },
    { ...step, at: FLIGHT_SECONDS, to: { offsetX: 0, offsetY: 0, alpha: at % 2 ? 0.2 : 1 } },
  ];
});

const VQCreatePlayerHead = component(
  PACKAGE,
  "VQCreatePlayerHead",
  listRow(
    {
      width: 450,
      height: 180,
      pivot: 0.5,
      follows: { m_button: { selected: "selected" } },
    },
    {
      m_head: playerHead(132).with({ touchable: false }),
      m_title: heading("", { grow: 1, fontSize: 44 }),
      chosen: part("tick", { state: "selected", right: -6, top: -10 }).shownOn(
        "m_button",
        "selected",
      ),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type VQCreatePlayerHead = UI<typeof VQCreatePlayerHead>;

/**
 * `m_appear` does not play by itself, unlike `nightLife`, whose lamplight returns to its resting
 * 0.45 before each repeat. In the naming row, 924 - 540 - 256 - 2 * 24 leaves 80 for the label.
 */
export const UI_VQCreatePlayerView = component(
  PACKAGE,
  "VQCreatePlayerView",
  screen({
    night: shape(colours.night, { inset: -120 }),
    scene: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        // On a broad screen the place goes on, mirrored, to either side.
        west: place(-1079),
        east: place(1079),
        middle: place(0),
        lamplight: part("light", { x: 130, y: 560, width: 820, height: 820, alpha: 0.45 }),
        heroShadow: image(SHADOW, { x: 290, y: 1228, width: 320, height: 100 }),
        dogShadow: image(SHADOW, { x: 620, y: 1266, width: 270, height: 84 }),
        m_container: holder({ x: 250, y: 680, width: 400, height: 600, pivot: 0.5 }),
        m_petContainer: holder({ x: 610, y: 1010, width: 300, height: 300 }),
        ...fireflies,
        heading: bannerText("谁来提这盏灯", { centerX: 0, top: 130, fontSize: 96 }),
        m_motto: strip("", { centerX: 0, top: 1372 }),
      },
    ),
    sheet: pageSheet(
      { height: 700 },
      {
        form: column(
          { grow: 1, justify: "between", padding: [20, 0, 16, 0] },
          {
            m_list_head: list(VQCreatePlayerHead, {
              layout: "row",
              gap: 24,
              scroll: false,
              selection: "single",
            }),
            naming: row(
              { width: 924, gap: 24 },
              {
                label: heading("名字"),
                m_input_name: inputField({
                  width: 540,
                  hint: "给自己起个名字",
                  maxLength: LONGEST_INPUT,
                }),
                m_btn_change: button("换一个", {
                  kind: "plain",
                  size: "row",
                  sign: "refresh",
                  width: 256,
                }),
              },
            ),
            m_btn_enterGame: button("进入游戏", { size: "main", width: 520, keepRoom: true }),
          },
        ),
      },
    ),
    m_appear: transition([
      { target: "m_container", duration: 0.26, from: { scale: 0.8, alpha: 0 }, ease: "backOut" },
    ]),
    nightLife: transition(
      [
        ...flight,
        { target: "lamplight", duration: FLIGHT_SECONDS, to: { alpha: 0.7 } },
        { target: "lamplight", at: FLIGHT_SECONDS, duration: FLIGHT_SECONDS, to: { alpha: 0.45 } },
      ],
      { autoPlay: true, repeat: -1 },
    ),
  }),
);
export type UI_VQCreatePlayerView = UI<typeof UI_VQCreatePlayerView>;
