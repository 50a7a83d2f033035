/*
 * Declares the login's title screen as one tree of nested components. The loading bar, the age
 * sign and the server plaque are components of their own, which the big view then places beside
 * its scene, entrances and agreement line. The tree gives layout and starting state and holds no
 * handlers; code that drives the screen reaches the parts by the keys used here. Some parts start
 * hidden or transparent and stay so until they are switched on. The agreement links are a plain
 * string function, so that their markup can serve in other texts too.
 */
import { colours, onDark, veils } from "../../../../art/parts";
import {
  column,
  component,
  group,
  holder,
  image,
  loader,
  row,
  shape,
  type UI,
  UIButton,
} from "../../../../engine";
import type { Loading } from "../../../loginmodule/login/view/Loading";
import { progressBar } from "../VQCommon/bars";
import { button, entrance } from "../VQCommon/buttons";
import { tick } from "../VQCommon/fields";
import { screen } from "../VQCommon/frames";
import { chip } from "../VQCommon/labels";
import { icon, part, sign } from "../VQCommon/parts";
import { Reddot } from "../VQCommon/Reddot";
import {
  bodyOnDark,
  caption,
  heading,
  nameText,
  noteOnDark,
  paragraphOnDark,
} from "../VQCommon/texts";
import { ageSign, groundShadow, logo, PACKAGE, temple } from "./drawings";

/**
 * Shared by the version line at the top and the advice at the foot, so a change here alters both.
 */
const FAINT = "#7F9CA5";

/** Links to the two agreements, by their keys. */
export const agreementLinks = (colour: string, between: string): string =>
  `<a href='user' style='color:${colour}'>《用户协议》</a>${between}` +
  `<a href='privacy' style='color:${colour}'>《隐私政策》</a>`;

/**
 * With a maximum of 1 the bar takes a fraction: 0.25 stands for a quarter of the way. The step's
 * text has a fixed height of 48, which keeps the bar above it from shifting when the wording
 * changes.
 */
export const UI_Loading = component(
  PACKAGE,
  "Loading",
  column(
    { gap: 20 },
    {
      bar_progress: progressBar("gold", { width: 860, titleType: "none" }).with({ max: 1 }),
      txt_step: bodyOnDark("", { height: 48 }),
    },
  ),
);

/**
 * UIButton as the last argument makes the whole sign one button, board and both words together.
 * The words are placed from the top of the sign, 14 and 90, so they have to be moved by hand if
 * the board's drawing changes.
 */
const AgeSign = component(
  PACKAGE,
  "AgeSign",
  {
    board: image(ageSign),
    age: heading("12+", { fontSize: 48, color: "#FFFFFF", centerX: 0, top: 14, height: 72 }),
    word: heading("适龄", { fontSize: 36, color: "#12444A", centerX: 0, top: 90, height: 52 }),
  },
  UIButton,
);

/**
 * Of the 820 units of width the side paddings take 48 and 60, which leaves 712 for the row. The
 * server's part grows into whatever the lamp, line, caption and arrow do not use, while its name
 * is capped at 330 so that a long one leaves room for the tag.
 */
const ServerPlaque = component(
  PACKAGE,
  "ServerPlaque",
  row(
    { width: 820, height: 128, gap: 20, padding: [0, 48, 0, 60] },
    {
      ground: part("plaque", { inset: 0 }),
      img_state: part("greenDot"),
      server: row(
        { grow: 1, gap: 24 },
        {
          txt_name: nameText("选择服务器", { fontSize: 46, maxWidth: 330 }),
          box_tag: chip("", "red"),
        },
      ),
      line: shape(colours.goldLine, { width: 4, height: 68, alpha: 0.5, margin: [0, 24, 0, 0] }),
      change: caption("换区", { fontSize: 42, color: onDark.value, stroke: 0 }),
      arrow: sign("right", 50, { color: onDark.value, margin: [0, 0, 0, -12] }),
    },
  ),
  UIButton,
);

/**
 * The foot of the screen is stacked by hand. Measured from the bottom, the plaque spans 444 to
 * 316, the enter button 290 to 140 and the agreement's text 128 to 64; changing one height means
 * checking its neighbours. The side images stand at 1079, one short of the scene's width, so that
 * they overlap the middle instead of leaving a seam. The tip is hidden twice, by itself and by the
 * column around it: showing the column alone brings up just the loading bar.
 */
export const UI_LoginView = component(
  PACKAGE,
  "LoginView",
  screen({
    night: shape("#081A25", { inset: 0 }),
    scene: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        // On a broad screen the scene goes on, mirrored, to either side.
        west: image(temple, { x: -1079, y: 0, flipX: true }),
        east: image(temple, { x: 1079, y: 0, flipX: true }),
        middle: image(temple),
        box_figures: group(
          { inset: 0, alpha: 0 },
          {
            heroShadow: image(groundShadow, { x: 406, y: 1632 }),
            dogShadow: image(groundShadow, { x: 612, y: 1648, zoom: 0.9 }),
            box_hero: holder({ x: 486, y: 1654 }),
            box_dog: holder({ x: 684, y: 1666 }),
          },
        ),
        img_logo: loader("", { centerX: 0, top: 200, width: 820, height: 480 }).with({
          source: logo,
        }),
      },
    ),
    img_logo_top: loader("", { x: 10, y: 78 }),
    btn_age: AgeSign.with({ left: 30, top: 74 }),
    box_entrances: column(
      { right: 36, top: 90, gap: 68 },
      {
        notice: group({
          btn_notice: entrance("公告", "notice"),
          img_notice_red: Reddot.with({ right: -6, top: -3 }),
        }),
        btn_user: entrance("账号", "profile"),
      },
    ),
    start_con: group(
      { centerX: 0, bottom: 0, width: 1080, height: 444 },
      {
        btn_server: ServerPlaque.with({ centerX: 0, top: 0 }),
        agreement: row(
          { centerX: 0, top: 316, gap: 26 },
          {
            btn_agree: tick(),
            txt_agree: noteOnDark(`我已阅读并同意${agreementLinks("#FFD978", "与")}`, {
              fontSize: 34,
              markup: true,
              height: 64,
            }),
          },
        ),
      },
    ),
    img_enter: button("开始探险", { width: 540, height: 150, centerX: 0, bottom: 140 }),
    txt_version: noteOnDark("", {
      fontSize: 30,
      color: FAINT,
      right: 24,
      top: 14,
      height: 48,
    }),
    showtip: column(
      { centerX: 0, bottom: 96, gap: 40, visible: false },
      {
        box_tip: row(
          { width: 860, height: 156, gap: 24, padding: [0, 32], visible: false },
          {
            veil: shape(colours.deep, { inset: 0, radius: 36, alpha: veils.strip.alpha }),
            img_tip: icon("", 104),
            txt_tip: paragraphOnDark("", { color: onDark.main }),
          },
        ),
        box_loading: UI_Loading.as<Loading>(),
      },
    ),
    advice: noteOnDark("抵制不良游戏 注意自我保护 适度游戏益脑 合理安排时间", {
      fontSize: 30,
      color: FAINT,
      centerX: 0,
      bottom: 14,
      touchable: false,
    }),
  }),
);
/**
 * Bears the name of the component, so one import gives both value and type. Being derived from the
 * tree, it turns a renamed or removed key into a type error wherever that key is used.
 */
export type UI_LoginView = UI<typeof UI_LoginView>;
