import { chance, resources, TextEvent } from "../../../../engine";
import { MsgCheckType } from "../../../channels/baseSdk";
import { zvgamepreloadjdk } from "../../../domres/preload";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { RoleInfoCtrlType, Sex } from "../../../message/enums";
import { GuideChgNicknameMSG } from "../../../message/game/GLoginMsg";
import { UI_VQCreatePlayerView, type VQCreatePlayerHead } from "../../../res/ui/VQCreatePlayer";
import { UIAniEm } from "../../Enum";
import { sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { type AttrPair, VQChatBgTbl, VQHeadTbl, VQSkinTbl } from "../../tbl";
import { SDKUtils } from "../../utils/SDKUtils";
import { StringUtils } from "../../utils/StringUtils";
import { firstDogSkin, showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { holdPopups } from "../popup/besidePopups";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQNoviceGuideCtrl } from "../VQNoviceGuide/ctrl/VQNoviceGuideCtrl";

const SHORTEST_NAME = 2;
const LONGEST_NAME = 12;
const HERO_SCALE = 2.2;
const DOG_SCALE = 1.55;

enum NamePart {
  Surname = 1,
  Male = 2,
  Female = 3,
}

type NameRow = [id: number, type: NamePart, text: string];

type Text = string | null;
type CreateRoleRow = [number, Text, Text, Text, AttrPair[] | null, Text, Text, Text];

interface CreateRoleData {
  id: number;
  name: Text;
  res: Text;
  des: Text;
  prop: AttrPair[] | null;
  word1: Text;
  word2: Text;
  word3: Text;
}

const dataUrl = (name: string): string => `config/${name}.json?v=${zvgamepreloadjdk.gameversion}`;

/** A new player chooses his hero and his name. Whoever hears `CREATE_PLAYER_SUCCESS` closes it. */
export class VQCreatePlayerView extends FUIBase<UI_VQCreatePlayerView> {
  static override ui = UI_VQCreatePlayerView;
  override blockOther = true;

  /** Both data files have come, or failed. Until then he has the name that the server has given him. */
  isLoaded = false;
  selectIndex: number | undefined = undefined;
  sex = Sex.Male;
  randomName: NameRow[] | undefined = undefined;
  readonly createRoleUrl = dataUrl("chuangjue");
  createRoleData: CreateRoleData[] = [];

  private heroPath = "";
  /** He has written a name of his own: only the button beside it draws another. */
  private hasOwnName = false;

  override onAwake(): void {
    const { m_btn_change, m_btn_enterGame } = this.ui;
    const { m_input: name } = this.ui.m_input_name;
    m_btn_change.onClick(this, this.onChangeName);
    m_btn_enterGame.onClick(this, this.onEnterGame);
    name
      .onChanged(this, ({ text }) => (this.hasOwnName = text !== ""))
      .on(TextEvent.FOCUS, this, () => this.hasOwnName || name.selectAll());
    void this.loadNameJson();
    this.initList();
    E.ins.on(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED, this, this.onNicknameChagned);
    holdPopups(this);
  }

  override onEnable(): void {
    // Whoever was named before the page closed on the answer is still who he chose to be.
    const index = DC.selfVo.sex === Sex.Female ? 1 : 0;
    this.ui.m_list_head.selectedIndex = index;
    this.onClickHead(this.ui.m_list_head.cells[index]);
    void this.loadPetSkin(firstDogSkin());
  }

  onClickHead(item: VQCreatePlayerHead): void {
    const index = this.ui.m_list_head.indexOfCell(item);
    if (index === this.selectIndex) return;
    item.scale = 1;
    this.selectIndex = index;
    this.sex = index === 0 ? Sex.Male : Sex.Female;
    this.ui.m_motto.text = this.headRow().head_des;
    void this.loadRoleSkin(LevelMgr.getHeroSkinPath({ username: "", sex: this.sex })[0]);
    if (!this.hasOwnName) this.onChangeName();
  }

  onChangeName(): void {
    const { m_input_name: field } = this.ui;
    this.hasOwnName = false;
    if (!this.isLoaded) field.text = DC.selfVo.nickname;
    else if (this.randomName) field.text = this.getRandomName(this.sex);
    // A dead network has kept the names away: what is typed stays until they are here.
    else void this.loadNameJson(() => this.getRandomName(this.sex) || field.text);
  }

  onEnterGame(): void {
    if (!this.chkName()) return;
    // The name that was checked is sent, whatever is typed while the platform answers.
    const name = this.typedName;
    SDKUtils.msgCheck(MsgCheckType.roleName, name, (isAllowed) => {
      if (this.destroyed) return;
      if (isAllowed) this.sendMsg(name);
      else FloatEffect.upItems("输入有误");
    });
  }

  /** Tells the player what is wrong with a name that it refuses. */
  chkName(): boolean {
    const name = this.typedName;
    if (StringUtils.checkString(name)) return false;
    if (name.length > LONGEST_NAME) FloatEffect.upItems(`名字不能超过${LONGEST_NAME}个字符`);
    else if (name.length < SHORTEST_NAME) FloatEffect.upItems(`名字不能少于${SHORTEST_NAME}个字符`);
    else return true;
    return false;
  }

  sendMsg(nickname = this.typedName): void {
    VQNoviceGuideCtrl.ins.reportData("create");
    this.holdChoice(true);
    sendOnce(
      GuideChgNicknameMSG.with({
        nickname,
        headIcon: this.headRow().id,
        sex: this.sex,
        chat: VQChatBgTbl.getAllCfg()[0].id,
      }),
      () => this.holdChoice(false),
    );
  }

  /** Until the server has answered he stays the hero who was sent. */
  private holdChoice(holds: boolean): void {
    const { m_list_head, m_btn_change, m_input_name } = this.ui;
    for (const part of [m_list_head, m_btn_change, m_input_name]) part.touchable = !holds;
  }

  /** Without a message, a head or a frame has changed elsewhere. */
  onNicknameChagned(msg?: GuideChgNicknameMSG): void {
    // A double tap brings two echoes, and the character is made once.
    if (!msg || !this.ui.m_btn_enterGame.visible) return;
    DC.selfVo.nicknameGuid = msg.nickname;
    GameSocketManager.isHasUser = true;
    this.ui.m_btn_enterGame.visible = false;
    this.ui.touchable = false;
    DC.onCreateJoin(RoleInfoCtrlType.createRole);
    if (!DC.selfVo.create_time) GSMIns.send(eCmdType.userCreate, [], []);
    E.ins.event(EventName.CREATE_PLAYER_SUCCESS);
  }

  async loadNameJson(nameThen = () => DC.selfVo.nickname): Promise<void> {
    const namesUrl = dataUrl("random_name");
    await resources.fetch([namesUrl, this.createRoleUrl].map((url) => ({ url, type: "json" })));
    const names = resources.get<NameRow[]>(namesUrl);
    resources.release(namesUrl); // thousands of them, and a character is made once
    if (this.destroyed) return;
    this.isLoaded = true;
    this.randomName = names;
    this.createRoleData = this.dealCreateRoleData(resources.get(this.createRoleUrl));
    if (!this.hasOwnName) this.ui.m_input_name.text = nameThen();
  }

  dealCreateRoleData(rows: CreateRoleRow[] = []): CreateRoleData[] {
    return rows.map(([id, name, res, des, prop, word1, word2, word3]) => {
      return { id, name, res, des, prop, word1, word2, word3 };
    });
  }

  getRandomName(sex = 0): string {
    const draw = (part: NamePart): string => {
      const rows = this.randomName?.filter(([, type]) => type === part) ?? [];
      return rows.length > 0 ? chance.pick(rows)[2] : "";
    };
    return draw(NamePart.Surname) + draw(sex === Sex.Female ? NamePart.Female : NamePart.Male);
  }

  async loadRoleSkin(path: string): Promise<void> {
    this.heroPath = path;
    const templet = await ResManager.loadSpine(path);
    // Of two quick choices the later counts, whichever loads first.
    if (this.destroyed || !templet || path !== this.heroPath) return;
    const options = { templet, aniMode: 1, aniName: UIAniEm.Idle2, scale: HERO_SCALE };
    this.ui.m_appear.play();
    await showSK(path, this.ui.m_container, options);
  }

  async loadPetSkin(skinId: number): Promise<void> {
    const skin = VQSkinTbl.getCfg(skinId);
    if (!skin) return;
    const options = { aniName: UIAniEm.Idle, scale: DOG_SCALE };
    await showSK(VQResUrlEm.skillBaseUrl + skin.res, this.ui.m_petContainer, options);
  }

  /** Phones write a blank behind a word that they propose. */
  private get typedName(): string {
    return this.ui.m_input_name.text.trim();
  }

  private initList(): void {
    const heads = this.ui.m_list_head;
    heads.setData(VQHeadTbl.getAllCfg().slice(0, 2), (row, cell) => {
      cell.m_head.m_icon.icon = `dynamic/VQplayer/head/${row.head_id}`;
      cell.m_title.text = row.head_id.replace(/\.png$/, "");
    });
    heads.onClickItem(this, this.onClickHead);
  }

  private headRow(): VQHeadTbl {
    return VQHeadTbl.getAllCfg()[this.sex === Sex.Male ? 0 : 1];
  }
}
