/** Where the guild's world leads to. */
import {
  component,
  controller,
  group,
  list,
  loader,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  button,
  buttonRow,
  caption,
  entrance,
  medal,
  note,
  onDark,
  part,
  reddot,
  titleText,
  windowFrame,
} from "../VQCommon";

/**
 * Handed to each `component` call below. The neighbouring files of this folder declare the same
 * value for themselves, so a change here has to be made there too.
 */
const PACKAGE = "VQGuildWorld";
/**
 * Shared by one banner and by the window that shows the list, so with a gap of 0 a single banner
 * fills the window exactly. The frame adds 20 each way: 924 by 450, which leaves a rim of 10 on
 * every side of the centred window.
 */
const BANNER = { width: 904, height: 430 };

/** An activity of the guild's world. */
export const GWBanner = component(
  PACKAGE,
  "GWBanner",
  group(
    { ...BANNER, opaque: true, clipped: true },
    {
      m_icon: loader("", { inset: 0, fill: "cover" }),
      foot: shape("#08151EB0", { left: 0, right: 0, bottom: 0, height: 132 }),
      m_title: titleText("", { left: 40, bottom: 56, fontSize: 56 }),
      m_lab_time: caption("", { left: 40, bottom: 14 }),
      m_red: reddot("dot", 48),
    },
  ),
  UIButton,
);

/**
 * A radius of 11 is half the side of 22, which makes the square a disc. Its colour hangs on the
 * `selected` page of `m_button`; on `up` it keeps the duller tone given first.
 */
const Dot = component(
  PACKAGE,
  "GWBannerDot",
  stack(
    { width: 22, height: 22 },
    {
      dot: shape("#BC9C66", { inset: 0, radius: 11 }).on("m_button", {
        selected: { color: onDark.value },
      }),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);

/**
 * The banners and the dots are two separate lists, and nothing in this tree ties one to the other:
 * whoever fills the view has to give both the same number of items and move the selected dot along
 * with the banners.
 */
export const UI_VQGuildWorldModuleView = component(
  PACKAGE,
  "VQGuildWorldModuleView",
  windowFrame(
    { title: "团里的去处", height: 1250, close: "m_btn_back" },
    {
      // Each banner is a whole place: only those in view are painted.
      banners: stack(
        { width: BANNER.width + 20, height: BANNER.height + 20 },
        {
          frame: part("inset", { left: 0, right: 0, top: 0, bottom: 0 }),
          window: group(
            { ...BANNER, centerX: 0, centerY: 0 },
            {
              // Its ground is a picture: a banner ends where the next begins.
              night: part("deck", { inset: 0 }),
              m_list_banner: list(GWBanner, { inset: 0, layout: "row", gap: 0, virtual: true }),
            },
          ),
        },
      ),
      m_list_dot: list(Dot, { layout: "row", gap: 14, selection: "single" }),
      places: row(
        { fillX: true, justify: "around", height: 230, align: "start", padding: [20, 0, 0, 0] },
        {
          m_btn_info: entrance("战报", "replay"),
          m_btn_box: entrance("六合匣", "openChest"),
          m_btn_skill: entrance("奇观", "wonder"),
          m_btn_ruin: entrance("寻遗迹", "ruin"),
        },
      ),
      cave: row(
        { fillX: true, gap: 24, justify: "center" },
        { sign: medal("cave", 96), m_lab_cave: note("") },
      ),
      foot: buttonRow({ m_btn_cave: button("进洞", { size: "pair" }) }),
    },
  ),
);
export type UI_VQGuildWorldModuleView = UI<typeof UI_VQGuildWorldModuleView>;
