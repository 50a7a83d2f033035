/** The guild's yard, in which its members stand and the player walks. */
import { guildGroundBox, guildSites } from "../../../../art/scenes/places/guildSites";
import {
  column,
  component,
  group,
  holder,
  list,
  loader,
  shape,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  chosenName,
  dialogFrame,
  entrance,
  heading,
  labelled,
  listRow,
  reddot,
  screen,
} from "../VQCommon";
import { currencyList } from "../VQMain/currency";
import { UI_Joystick } from "../VQJoystick";
import { head, PACKAGE } from "./parts";

/**
 * The first two numbers of the box are passed over and only its size is used: the ground is laid
 * at 0, 0. As the size comes from the scene's own data, the ground follows when that box changes.
 */
const [, , WIDTH, HEIGHT] = guildGroundBox;

/** A figure: its feet stand on the origin of the box. */
export const MapFigure = component(
  PACKAGE,
  "MapFigure",
  group(
    { width: 0, height: 0 },
    {
      shade: shape("#06111A66", { x: -56, y: -16, width: 112, height: 32, radius: 16 }),
      box_roleSpine: holder({ x: 0, y: 0 }),
      m_title: loader("", { x: -80, y: -270, width: 160, height: 54 }),
      /** What a tap finds. */
      box: shape("#00000000", { x: -35, y: -194, width: 70, height: 194 }),
      /** At his feet: over his head it would be that of whoever stands behind him. */
      m_name: caption("", {
        x: -120,
        y: 10,
        width: 240,
        align: "center",
        ...chosenName,
        fontSize: 30,
        alpha: 0.8,
      }),
    },
  ),
);
/**
 * The box has no size, so to place a figure is to place its feet, and everything else is measured
 * from there. The cook at 1110, 1600 is found by a tap from 1075 to 1145 across and from 1406 to
 * 1600 down. The shape for the tap is fully transparent but must stay. The title ends at -216, 22
 * above the top of that shape.
 */
export type MapFigure = UI<typeof MapFigure>;

/**
 * Six rows fit into the list below before it reaches its greatest height of 900: 6 x 130 + 5 x 12
 * = 840. A seventh would make 982, so from there on the list is longer than what is seen of it.
 */
const NameRow = component(
  PACKAGE,
  "NameRow",
  listRow(
    { height: 130, width: 820, gap: 16 },
    {
      m_head: head(92),
      m_name: heading("", { grow: 1, ...chosenName }),
    },
  ),
  UIButton,
);
export type NameRow = UI<typeof NameRow>;

/** Those who stand on one spot. */
export const UI_MemberNameListView = component(
  PACKAGE,
  "MemberNameListView",
  dialogFrame({ title: "站在这儿的人" }, { m_list: list(NameRow, { gap: 12, maxHeight: 900 }) }),
);
export type UI_MemberNameListView = UI<typeof UI_MemberNameListView>;

/** A building that can be entered. */
const Site = component(
  PACKAGE,
  "Site",
  group(
    { width: 340, height: 320, opaque: true },
    {
      m_title: labelled("plaque", "", { centerX: 0, bottom: 0, minWidth: 210, height: 76 }),
      m_red: reddot().with({ right: 50, top: 232 }),
    },
  ),
  UIButton,
);

/**
 * The name is checked against the keys of guildSites, so a place missing from the scene's data
 * fails to compile. A negative value for above moves the site down.
 */
const site = (name: keyof typeof guildSites, title: string, above = 0) => {
  const [x, y] = guildSites[name];
  // Half the width of 340 centres the box on the place, and 270 puts the place 50 above the bottom
  // edge, behind the plaque, which fills the lowest 76. For a place at 500, 1000 with -20 for
  // above, x is 330 and y is 1000 - 270 + 20 = 750. A new size for Site needs new numbers here.
  return Site.with({ title, x: x - 170, y: y - 270 - above });
};

/**
 * What belongs to a spot in the yard is a child of m_ground and moves with it; the currencies, the
 * entrances on the right and the joystick are outside and keep their place on the screen. m_heroes
 * covers the whole ground and comes after the sites, so it must not be opaque, or it would take
 * the taps meant for them. m_birth has no size and marks a point: 860 is the middle of m_rect, 130
 * + 1460 / 2.
 */
export const UI_VQGuildMapView = component(
  PACKAGE,
  "VQGuildMapView",
  screen({
    night: shape("#0D2A3E", { inset: 0 }),
    m_ground: group(
      { x: 0, y: 0, width: WIDTH, height: HEIGHT },
      {
        m_bg: loader("dynamic/ui/uibg/guild-ground.jpg", { inset: 0 }),
        /** The board over the hall's door. */
        m_name: labelled("plaque", "", { x: 690, y: 668, width: 340 }),
        m_btn_hall: site("hall", "大厅"),
        m_btn_shop: site("shop", "商店", -20),
        m_btn_cave: site("cave", "漏风洞", -20),
        m_btn_donate: site("pot", "捐献", -20),
        m_btn_gifts: site("lanterns", "礼物树", -20),
        m_btn_help: site("bell", "互助亭", -20),
        m_btn_tasks: site("board", "告示牌", -20),
        m_btn_mastery: site("practice", "练功坪", -20),
        /** Where the members stand. */
        m_rect: holder({ x: 130, y: 1180, width: 1460, height: 1320 }),
        m_birth: holder({ x: 860, y: 2040, width: 0, height: 0 }),
        /** The cook stands by his pot. */
        m_cook: MapFigure.with({ x: 1110, y: 1600 }),
        m_heroes: holder({ inset: 0, opaque: false }),
      },
    ),
    m_top: currencyList(),
    right: column(
      { right: 22, top: 446, gap: 64 },
      {
        m_btn_guild: entrance("团里", "guild", undefined),
        m_btn_sign: entrance("签到", "signIn"),
        m_btn_box: entrance("宝箱", "chest"),
        m_btn_chat: entrance("说话", "chat"),
        m_btn_close: entrance("出门", "map"),
      },
    ),
    m_joystick: UI_Joystick.with({ left: 40, bottom: 330 }),
  }),
);
export type UI_VQGuildMapView = UI<typeof UI_VQGuildMapView>;
