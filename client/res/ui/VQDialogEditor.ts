/*
 * Lays out a tool for writing dialogue markup, and the dialog from which it picks a picture. Three
 * sections, for coloured text, images and moving emojis, each run from input fields through a
 * button to a wide field that receives the markup. The last section loads a line of dialogue by
 * id, with `m_show` for how it looks and `m_html` for its source.
 */
import { column, component, list, row, stack, type UI, UIButton } from "../../../engine";
import {
  body,
  button,
  dialogFrame,
  ground,
  icon,
  inputField,
  note,
  paragraph,
  part,
  sectionTitle,
  widget,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQDialogEditor";
/**
 * Each row fills the 924 width used by the result fields: 728 + 16 + 180 for a path and its
 * button, 240 + 16 + 472 + 16 + 180 for the colours. A change to one width must be taken from
 * another.
 */
const LINE = { fillX: true, gap: 16 };

const make = () => button("生成", { size: "row", width: 180 });
const pick = () => button("挑选", { kind: "plain", size: "row", width: 180 });
/**
 * Starts with "64" already typed, so a size is there even if the field is never touched. The
 * numeric keyboard is a help in typing; the value is still text and has to be parsed.
 */
const length = (hint: string) =>
  inputField({ hint, width: 200, keyboard: "numeric" }).with({ text: "64" });
/** An input, so that the markup can be selected and copied. */
const result = (hint: string) => inputField({ hint, width: 924, height: 152, wrap: true });

/**
 * Uses the same "storyBox" ground as the lines of the dialogue, so a text is seen on the paper it
 * will have there.
 */
const Preview = widget(
  "Preview",
  ground("storyBox", { height: 150, padding: [20, 40] }, { m_title: paragraph("") }),
);

/**
 * `m_emojiBtn` starts hidden, though it keeps its place in the members; the emoji path is typed
 * unless code shows the button.
 */
export const UI_VQDialogEditor = component(
  PACKAGE,
  "VQDialogEditor",
  windowFrame(
    { title: "对白编辑", gap: 10 },
    {
      colours: sectionTitle("彩色文字"),
      colour: row(LINE, {
        m_colorInput: inputField({ hint: "#E24A32", width: 240 }),
        m_color0: inputField({ hint: "文字", width: 472 }),
        m_btn_generate0: make(),
      }),
      m_color1: result("生成的文字"),

      images: sectionTitle("图片"),
      imagePath: row(LINE, {
        m_image0: inputField({ hint: "路径", width: 728 }),
        m_imgBtn: pick(),
      }),
      imageSize: row(LINE, {
        wide: body("宽"),
        m_imageW: length("宽"),
        high: body("高"),
        m_imageH: length("高"),
        rest: note("像素", { grow: 1 }),
        m_btn_generate1: make(),
      }),
      m_image1: result("生成的图片标签"),

      emojis: sectionTitle("动态表情"),
      emojiPath: row(LINE, {
        m_dynamic0: inputField({ hint: "路径", width: 728 }),
        m_emojiBtn: pick().with({ visible: false }),
      }),
      emojiSize: row(LINE, {
        emojiWide: body("宽"),
        m_emojiW: length("宽"),
        emojiHigh: body("高"),
        m_emojiH: length("高"),
        emojiRest: note("像素", { grow: 1 }),
        m_btn_generate2: make(),
      }),
      m_dynamic1: result("生成的表情标签"),

      previews: sectionTitle("预览"),
      line: row(LINE, {
        m_dialogId: inputField({ hint: "Dialog表id", width: 728, keyboard: "numeric" }),
        m_btn_load: button("读取", { kind: "secondary", size: "row", width: 180 }),
      }),
      m_show: Preview.with({ fillX: true }),
      m_html: result("原文"),
    },
  ),
);
export type UI_VQDialogEditor = UI<typeof UI_VQDialogEditor>;

const EmoijItem = component(
  PACKAGE,
  "EmoijItem",
  stack(
    { width: 190, height: 190 },
    {
      ground: part("inset", { inset: 0 }),
      m_icon: icon("", 140),
      m_txt_emo: body("", { markup: true }),
    },
  ),
  UIButton,
);

/**
 * Four cells fill a line exactly: 4 × 190 + 3 × 20 = 820. Four lines are 820 high and a fifth
 * makes 1030, past the `maxHeight` of 920.
 */
export const UI_VQDailogEditorPopView = component(
  PACKAGE,
  "VQDailogEditorPopView",
  dialogFrame(
    { title: "挑选", close: false },
    {
      pictures: column({
        m_list: list(EmoijItem, {
          layout: "flow",
          columns: 4,
          gap: 20,
          width: 820,
          maxHeight: 920,
        }),
      }),
    },
  ),
);
export type UI_VQDailogEditorPopView = UI<typeof UI_VQDailogEditorPopView>;
