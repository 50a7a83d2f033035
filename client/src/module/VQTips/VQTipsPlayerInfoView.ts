import { FuncModuleEnum, PartnerDataSource } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { HERO_ID, LINEUP_SLOTS } from "../../../message/lineup";
import { signURL } from "../../../res/ui/VQCommon";
import { type LineupSlot, UI_VQTipsPlayerInfoView } from "../../../res/ui/VQTipsPlayerInfo";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  offer,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { type AttrMap, type AttrPair, VQPetTbl, VQPropTbl, VQTeamTreasureSetTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { collectFields, showPlayer, showQualitySign } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQTipsPlayerInfoData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { offerFriendship } from "../VQFriend/offerFriendship";
import { whyNoParting } from "../VQFriend/rules";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import * as VQHQ from "../VQHQ/VQHQ";
import { PetMgr } from "../VQPet/PetMgr";
import { getEnumPropType, sumLines } from "../VQProp/growthLines";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { whyAskedAlready, whyNoGuest } from "../VQTeamBtn/rules";

const PERSONAL_CHANNEL = 5;
const HERO_SCALE = 0.68;
const PET_SCALE = 0.85;

/** Each leads to what that part of his growth gives the player. */
const JUMPS = [
  { title: "装备", sign: "equipment", module: FuncModuleEnum.Equip },
  { title: "魂灯", sign: "soulLamp", module: FuncModuleEnum.Soul },
  { title: "藏品", sign: "collectibles", module: FuncModuleEnum.Collection },
  { title: "灵宝", sign: "lingbao", module: FuncModuleEnum.LingBao },
];

/** Another player's card, and all that can be done with him from there. */
export class VQTipsPlayerInfoView extends TipsBase<UI_VQTipsPlayerInfoView, VQTipsPlayerInfoData> {
  static override ui = UI_VQTipsPlayerInfoView;

  protected override readonly follows = [
    EventName.VQ_FRIEND_LIST_REFRESH,
    EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH,
  ];

  username = "";
  /** His lineup by slot, from 0. */
  _petDatas: (DeputyGS2C | undefined)[] = [];

  private playerInfo!: OtherDataGS2C;
  private guildName = "";

  getHQProp({ vq_horcruxData: souls }: OtherDataGS2C): AttrPair[] {
    const props: AttrMap = {};
    VQHQ.getAllHLProp(souls, props);
    VQHQ.getHSProp(souls, props);
    VQHQ.getFireProp(souls.fire.lv, VQHQ.lightsOf(souls.fire), props);
    return VQHQ.propToArr2(props);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_mask.onClick(this, this.closePanel);
    ui.m_btn_back.onClick(this, this.closePanel);
    offer(this, ui.m_btn_invite, this.whyNoGuest, () => VQTeamCtrl.rSendTeamInvite(this.username));
    ui.m_btn_delete.onClick(this, this.onClickDelete);
    ui.m_btn_compare.onClick(this, () => open(UINameConst.VQPropCompareView, this.playerInfo));
    ui.m_btn_chat.onClick(this, this.onClickChat);
    ui.m_btn_detail.onClick(this, () =>
      this.showProps(VQPropMgr.getRemoteHeroFinalProp(this.playerInfo.propFight)),
    );
    ui.m_guild.onClick(this, this.onClickGuildPreview);
    ui.m_btn_dog.onClick(this, () =>
      FriendMgr.ins.sendFriendPartnerData(this.username, PartnerDataSource.PlayerCard),
    );
    ui.m_jumpList.setData(JUMPS, ({ title, sign }, cell) =>
      cell.set({ title, icon: signURL(sign) }),
    );
    ui.m_jumpList.onClickItem(this, (_, index) => this.onClickJump(JUMPS[index].module));
    this.slots().forEach((slot, index) => slot.setClick(() => this.onClickSlot(index)));
  }

  override onEnable(record: VQTipsPlayerInfoData): void {
    super.onEnable(record);
    const { playerInfo: player, guildName } = record;
    if (!player) return this.closePanel();
    this.playerInfo = player;
    this.username = player.username;
    this.guildName = guildName;
    this._petDatas = lineupOf(player);

    const { ui } = this;
    ui.m_head.setOtherHead(player.headIcon, player.cLv, 0, player.curTitle, player.sex);
    ui.m_name.text = player.nickname;
    ui.m_id.setVars({ level: player.shipGrade, id: player.ID });
    ui.m_power.text = StringUtils.convertNum(player.combatPower);
    ui.m_guild.title = guildName || "未加入探宝团";
    ui.m_guild.m_arrow.visible = guildName !== "";
    this.slots().forEach((slot, index) => this.renderSlot(slot, this._petDatas[index]));
    this.redraw();
  }

  private slots(): LineupSlot[] {
    return collectFields(this.ui.m_group, "m_pos", 1);
  }

  private renderSlot(slot: LineupSlot, entry: DeputyGS2C | undefined): void {
    const isHero = PetMgr.petDataIsMe(entry);
    const pet = entry && !isHero ? VQPetTbl.getCfg(entry.cfgId) : undefined;
    slot.m_state.selectedPage = entry ? "taken" : "empty";
    slot.touchable = entry !== undefined;
    const { nickname, userPetTaletData: talents } = this.playerInfo;
    slot.title = (pet ? PetMgr.getPetName(pet.id, talents) : isHero ? nickname : "") ?? "";
    slot.m_level.text = entry ? `${entry.lv}级` : "";
    showQualitySign(slot.m_quality, pet?.quality, Boolean(pet?.if_special));
    if (isHero) void showPlayer(slot.m_spine, this.playerInfo, HERO_SCALE);
    else if (pet) void PetMgr.createPetSpine(pet.id, slot.m_spine, PET_SCALE, false, null, talents);
    else slot.m_spine.removeChildren(true);
  }

  protected override redraw(): void {
    const { ui } = this;
    const isOther = this.username !== DC.selfVo.username;
    ui.m_isFriend.selectedIndex = FriendMgr.ins.getFriendData(this.username) ? 1 : 0;
    for (const button of [
      ui.m_btn_add,
      ui.m_btn_delete,
      ui.m_btn_chat,
      ui.m_btn_invite,
      ui.m_btn_compare,
      ui.m_btn_dog,
    ])
      button.visible = isOther;
    offerFriendship(this, ui.m_btn_add, this.username);
  }

  private onClickSlot(index: number): void {
    const entry = this._petDatas[index];
    if (PetMgr.petDataIsMe(entry)) open(UINameConst.VQRolePreviewView, this.playerInfo);
    else if (entry) PetMgr.openOthersPet(entry.copyOne(), this.playerInfo);
  }

  private onClickJump(module: FuncModuleEnum): void {
    const lines = getEnumPropType(module).map(({ type }) => type);
    const { playerInfo } = this;
    this.showProps(
      module === FuncModuleEnum.Soul ? this.getHQProp(playerInfo) : sumLines(lines, playerInfo),
      module,
    );
  }

  private showProps(props: AttrMap | AttrPair[], module?: FuncModuleEnum): void {
    open(UINameConst.VQPropDetail2View, [
      VQPropTbl.getPropData(props, module),
      this.playerInfo,
      module,
    ]);
  }

  private onClickChat(): void {
    const { username: userName, guildName } = this;
    const { nickname: nickName, headIcon, cLv, sex, curTitle } = this.playerInfo;
    const face = { headIcon, cLv, sex, curTitle };
    ChatManager.ins.tempPlayerData = { userName, nickName, guildName, face };
    this.closePanel();
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, PERSONAL_CHANNEL, 0]);
  }

  private onClickDelete(): void {
    const reason = whyNoParting(FriendMgr.ins.getFriendData(this.username) !== null);
    if (reason) FloatEffect.upItems(reason);
    else open(UINameConst.VQFriendDelView, this.username);
  }

  private whyNoGuest(): string | undefined {
    const team = VQTeamCtrl.data;
    const isFull = team.getRoom()?.pos.includes("") === false;
    const waited = ServerTime.serverTime - (team.userInviteTime.get(this.username) ?? 0);
    const isCoolingDown = waited <= (VQTeamTreasureSetTbl.pervate_invation_cd ?? 0);
    return whyNoGuest(team.isLeader(), isFull) ?? whyAskedAlready(isCoolingDown);
  }

  private onClickGuildPreview(): void {
    if (this.guildName === "") return FloatEffect.upItems("该玩家没有加入探宝团~");
    E.ins.once(EventName.VQ_GUILD_FIND_RESULT, this, this.onGuildFound);
    VQGuildMgr.ins.findGuild(this.guildName);
  }

  private onGuildFound(): void {
    const guild = VQGuildMgr.ins.findOneGuild;
    // A search without a result leaves the one before it in place.
    if (guild?.fName !== this.guildName) return FloatEffect.upItems("没有找到这个探宝团");
    open(UINameConst.VQGuildPreviewView, guild.fId);
  }
}

function open(uiInfo: UIInfo, args: unknown): void {
  FGUIManager.ins.createOrOpenPanel2(uiInfo, { args, showAni: enumWindowAniType.Scale });
}

/** Another's record places the pets only: the hero has the first slot that they leave. */
function lineupOf({ deputyData, shipGrade }: OtherDataGS2C): (DeputyGS2C | undefined)[] {
  const lineup = Array.from(
    { length: LINEUP_SLOTS },
    (_, slot) => deputyData.deputyPosArr.find(({ idx }) => idx === slot + 1)?.deputy,
  );
  const free = lineup.indexOf(undefined);
  if (free >= 0 && !lineup.some(PetMgr.petDataIsMe))
    lineup[free] = DeputyGS2C.with({ id: HERO_ID, lv: shipGrade });
  return lineup;
}
