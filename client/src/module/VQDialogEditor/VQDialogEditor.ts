/*
 * Turns what a designer types into markup: a coloured span, an image tag or an animated emoji tag,
 * each with its own button, inputs and result field. When the panel awakes, two JSON lists of
 * pictures are fetched into `_urlArr` and `_imgArr`. A picker opened on one of them hands back an
 * index, which fills the path field and builds the tag at once. Apart from that, a line's text can
 * be loaded by its id for a preview.
 */
import { resources, type UIObject } from "../../../../engine";
import { UI_VQDialogEditor } from "../../../res/ui/VQDialogEditor";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQDialogTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";

const EMOJI_FOLDER = "dynamic/emojiAni/";
const IMAGE_FOLDER = "dynamic/emojiAni/expression/";
/**
 * Seven, as the '#' counts too.
 */
const COLOUR_LENGTH = "#rrggbb".length;

enum PickType {
  Emoji = 1,
  Image = 2,
}

/** For designers: builds the markup of story lines, to be copied into the table. It stores nothing. */
export class VQDialogEditor extends FUIBase<UI_VQDialogEditor> {
  static override ui = UI_VQDialogEditor;
  override closesOnMask = false;

  /** Reads the tag whose attribute `key`, such as "src=", stands at `index`. */
  static _parseUrlWH(
    text: string,
    index: number,
    key: string,
  ): [path: string, width: number, height: number] {
    // Skips the key and the opening quote. In "<img src='a.png'" the key stands at 5, so `start`
    // is 5 + 4 + 1 = 10, the first letter of the path, and `end` is 15, its closing quote.
    const start = index + key.length + 1;
    const end = text.indexOf("'", start);
    // Takes the first match behind the path; a size that is not there gives NaN.
    const length = (name: string) =>
      Number(new RegExp(`${name}:(.*?)px`).exec(text.slice(end))?.[1]);
    return [text.slice(start, end), length("width"), length("height")];
  }

  /**
   * Full paths in the order of the list file. The picker gets this very array and answers with an
   * index into it, so it is filled in place.
   */
  readonly _urlArr: string[] = [];
  readonly _imgArr: string[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_generate0.onClick(this, this._onClickGenerate0);
    ui.m_btn_generate1.onClick(this, this._onClickGenerate1);
    ui.m_btn_generate2.onClick(this, this._onClickGenerate2);
    ui.m_btn_load.onClick(this, this._onClickLoadBtn);
    ui.m_emojiBtn.onClick(this, () => this.openPicker(PickType.Emoji, this._urlArr));
    ui.m_imgBtn.onClick(this, () => this.openPicker(PickType.Image, this._imgArr));
    void this._loadEmojiJson();
    void this._loadImgJson();
  }

  override onDestroy(): void {
    // The picker's callback writes into this panel's fields, so it must not outlive the panel.
    FGUIManager.ins.closePanel(UINameConst.VQDailogEditorPopView.uiName);
  }

  async _loadEmojiJson(): Promise<void> {
    if (await this.loadList(EMOJI_FOLDER, "list.json", this._urlArr))
      this.ui.m_emojiBtn.visible = true;
  }

  async _loadImgJson(): Promise<void> {
    await this.loadList(IMAGE_FOLDER, "img.json", this._imgArr);
  }

  _onClickEmojiItem(type: PickType, index: number): void {
    if (type === PickType.Emoji) {
      this.ui.m_dynamic0.text = this._urlArr[index];
      this._onClickGenerate2();
    } else if (type === PickType.Image) {
      this.ui.m_image0.text = this._imgArr[index];
      this._onClickGenerate1();
    }
  }

  _onClickGenerate0(): void {
    const { m_colorInput, m_color0, m_color1 } = this.ui;
    const colour = m_colorInput.text;
    if (colour.startsWith("#") && colour.length === COLOUR_LENGTH)
      m_color1.text = `<span style='color:${colour}'>${m_color0.text}</span>`;
    else FloatEffect.upItems("颜色值输入错误，需要以‘#’开头");
  }

  _onClickGenerate1(): void {
    const { m_image0, m_imageW, m_imageH, m_image1 } = this.ui;
    writeTag("img src", [m_image0, m_imageW, m_imageH], m_image1);
  }

  _onClickGenerate2(): void {
    const { m_dynamic0, m_emojiW, m_emojiH, m_dynamic1 } = this.ui;
    writeTag("chatimg srcc", [m_dynamic0, m_emojiW, m_emojiH], m_dynamic1);
  }

  _onClickLoadBtn(): void {
    const { m_dialogId, m_show, m_html } = this.ui;
    // Tested apart, because Number("") is 0 and would be looked up as an id.
    if (m_dialogId.text === "") return FloatEffect.upItems("请输入Dialog表id");
    const line = VQDialogTbl.getCfg(Number(m_dialogId.text));
    if (!line) return FloatEffect.upItems("找不到配表，填错了！！");
    m_show.title = m_html.text = line.dialog;
  }

  private openPicker(type: PickType, paths: readonly string[]): void {
    const args = { paths, onPick: (index: number) => this._onClickEmojiItem(type, index) };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDailogEditorPopView, { args });
  }

  private async loadList(folder: string, file: string, paths: string[]): Promise<boolean> {
    await resources.fetch({ url: folder + file, type: "json" });
    // The panel may have been closed during the fetch; `false` then also keeps the caller from
    // touching the button.
    if (this.destroyed) return false;
    // Whether the file has come is read from what is stored under its path. An empty list still
    // counts as come.
    const names = resources.get<string[]>(folder + file);
    if (names) paths.push(...names.map((name) => folder + name));
    else console.error(`${folder}${file} has not come`);
    return names !== undefined;
  }
}

/** The button chooses the tag, whatever the path ends in. */
function writeTag(tag: string, [path, width, height]: UIObject[], result: UIObject): void {
  if (path.text === "") return FloatEffect.upItems("没有输入任何内容！");
  // An empty size field becomes 0px, since Number("") is 0.
  const style = `width:${Number(width.text)}px;height:${Number(height.text)}px;`;
  result.text = `<${tag}='${path.text}' style='${style}'/>`;
}
