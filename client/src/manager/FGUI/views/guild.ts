/*
 * Builds the table of guild windows by passing one object literal to windows() from UIInfo. Each
 * entry pairs a UI package name with a view() loader, and some also carry a module number from
 * VQModuleEm. The enum values are read while the table is built, but a window's code is requested
 * only when its view() is called, so importing this table does not pull in the window classes. A
 * loader returns a promise for the class itself, not for an instance. Entries do not depend on
 * each other, so their order has no effect on a lookup by key.
 */
import { VQModuleEm } from "../../../../message/enums";
import { windows } from "../UIInfo";

/** The guild and its play modes. */
export const guildViews = windows({
  MemberNameListView: {
    packageName: "VQGuild",
    // The arrow function delays the import until it is called; writing the import() directly as
    // the value would start loading while the table is built. The path is relative to this folder:
    // from client/src/manager/FGUI/views three steps up reach client/src, so it resolves to
    // client/src/module/VQGuild/view/guildMain/MemberNameListView. Moving this table to another
    // folder depth means changing the paths of all its loaders.
    view: () =>
      import("../../../module/VQGuild/view/guildMain/MemberNameListView").then(
        (m) => m.MemberNameListView,
      ),
  },
  VQGuildApplyListView: {
    packageName: "VQGuild",
    // No loader in this table catches errors. If the import fails, the then() callback is skipped
    // and the rejected promise goes to whoever called view(), which has to handle it.
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildApplyListView").then(
        (m) => m.VQGuildApplyListView,
      ),
  },
  VQGuildBearNameView: {
    packageName: "VQGuild",
    // Calling a loader again is cheap after a successful load: the module is evaluated once, so a
    // second call gives a new promise that resolves to the same class. State kept at module level
    // in the view's code therefore survives between openings.
    view: () =>
      import("../../../module/VQGuild/view/guildSameName/VQGuildBearNameView").then(
        (m) => m.VQGuildBearNameView,
      ),
  },
  VQGuildConditionView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildConditionView").then(
        (m) => m.VQGuildConditionView,
      ),
  },
  VQGuildHallView: {
    packageName: "VQGuild",
    module: VQModuleEm.VQGuildMain,
    // The module field is set only on some entries. Where it is missing, the property is simply
    // absent from the literal here, not set to zero or to a default. Nine entries in this table
    // share VQGuildMain, so a module number can't be used to find a single window.
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildHallView").then(
        (m) => m.VQGuildHallView,
      ),
  },
  VQGuildIdentityView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildIdentityView").then(
        (m) => m.VQGuildIdentityView,
      ),
  },
  VQGuildLogoView: {
    packageName: "VQGuild",
    // This key differs from VQGuildLogView below by a single letter. They load different classes
    // from different folders, guildCreate here and guildHall there, so a slip in the key still
    // names a valid window, just the wrong one.
    view: () =>
      import("../../../module/VQGuild/view/guildCreate/VQGuildLogoView").then(
        (m) => m.VQGuildLogoView,
      ),
  },
  VQGuildLogView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildLogView").then((m) => m.VQGuildLogView),
  },
  VQGuildMasterImpeachView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildMasterImpeachView").then(
        (m) => m.VQGuildMasterImpeachView,
      ),
  },
  VQGuildNoticeView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildNoticeView").then(
        (m) => m.VQGuildNoticeView,
      ),
  },
  VQGuildPermissionListView: {
    packageName: "VQGuild",
    // The callback picks a named export, so key, file name and export name are kept the same.
    // Renaming the class means changing this callback too, and the key as well if the match is to
    // hold; the key is plain data, so its mismatch would not stop the import from working.
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildPermissionListView").then(
        (m) => m.VQGuildPermissionListView,
      ),
  },
  VQGuildPositionView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildHall/VQGuildPositionView").then(
        (m) => m.VQGuildPositionView,
      ),
  },
  VQGuildPreviewView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildCreate/VQGuildPreviewView").then(
        (m) => m.VQGuildPreviewView,
      ),
  },
  VQGuildRankMainView: {
    packageName: "VQGuild",
    module: VQModuleEm.VQGuildMain,
    // Carries the same module number as VQGuildHallView although its code lies in guildRank; the
    // number follows the entry, not the subfolder.
    view: () =>
      import("../../../module/VQGuild/view/guildRank/VQGuildRankMainView").then(
        (m) => m.VQGuildRankMainView,
      ),
  },
  VQGuildSameNameView: {
    packageName: "VQGuild",
    // Shares the guildSameName folder with VQGuildBearNameView above, but each has its own file
    // and its own loader, so loading one does not by itself request the other.
    view: () =>
      import("../../../module/VQGuild/view/guildSameName/VQGuildSameNameView").then(
        (m) => m.VQGuildSameNameView,
      ),
  },
  VQGuildSignInView: {
    packageName: "VQGuild",
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuild/view/guildNew/VQGuildSignInView").then(
        (m) => m.VQGuildSignInView,
      ),
  },
  WonderLvUpView: {
    packageName: "VQGuildWonder",
    // This key has no VQ prefix, as with MemberNameListView, so code can't assume that prefix when
    // it builds or checks window names. The package is shared with VQTipsWonderSkillView near the
    // end of the table.
    view: () =>
      import("../../../module/VQGuildWonder/WonderLvUpView").then((m) => m.WonderLvUpView),
  },
  VQCreateGuildView: {
    packageName: "VQGuild",
    // Note the word order: Create comes before Guild here, unlike most neighbouring keys, and the
    // file and the export follow the same order.
    view: () =>
      import("../../../module/VQGuild/view/guildCreate/VQCreateGuildView").then(
        (m) => m.VQCreateGuildView,
      ),
  },
  VQGuildBossInvitationListView: {
    packageName: "VQGuildBoss",
    view: () =>
      import("../../../module/VQGuildBoss/VQGuildBossInvitationListView").then(
        (m) => m.VQGuildBossInvitationListView,
      ),
  },
  VQGuildBossMainView: {
    packageName: "VQGuildBoss",
    module: VQModuleEm.VQGuildBoss,
    // Of the four entries in the VQGuildBoss package only this one has a module number. The
    // package is a string and the module an enum member; they are spelled alike here, but changing
    // one does not change the other.
    view: () =>
      import("../../../module/VQGuildBoss/VQGuildBossMainView").then((m) => m.VQGuildBossMainView),
  },
  VQGuildBossRankView: {
    packageName: "VQGuildBoss",
    view: () =>
      import("../../../module/VQGuildBoss/VQGuildBossRankView").then((m) => m.VQGuildBossRankView),
  },
  VQGuildBossRewardView: {
    packageName: "VQGuildBoss",
    view: () =>
      import("../../../module/VQGuildBoss/VQGuildBossRewardView").then(
        (m) => m.VQGuildBossRewardView,
      ),
  },
  VQGuildDonateView: {
    packageName: "VQGuildYard",
    module: VQModuleEm.VQGuildMain,
    // Package and code folder differ: the UI package is VQGuildYard while the class lies in
    // VQGuildTask. Sixteen entries use VQGuildYard, with their code spread over VQGuildTask,
    // VQGuildHelp, VQGuildMaster and VQGuildGift. Neither string should be adjusted to match the
    // other, since the first names a UI package and the second a source path.
    view: () =>
      import("../../../module/VQGuildTask/VQGuildDonateView").then((m) => m.VQGuildDonateView),
  },
  VQGuildDonorsView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildTask/VQGuildDonorsView").then((m) => m.VQGuildDonorsView),
  },
  VQGuildHelpShopMainView: {
    packageName: "VQGuildYard",
    // MainView in a key does not imply a module number: this entry has none, while
    // VQGuildHelpMainView in the same package and folder is given VQGuildMain.
    view: () =>
      import("../../../module/VQGuildHelp/VQGuildHelpShopMainView").then(
        (m) => m.VQGuildHelpShopMainView,
      ),
  },
  VQGuildMasterView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildMaster/VQGuildMasterView").then((m) => m.VQGuildMasterView),
  },
  VQGuildMasterPropView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildMaster/VQGuildMasterPropView").then(
        (m) => m.VQGuildMasterPropView,
      ),
  },
  VQMyLuckyBagView: {
    packageName: "VQGuildYard",
    // The class comes from VQGuildGift, as do the gift, souvenir and spoil windows further down,
    // so a change to that folder's path touches entries that are not next to each other.
    view: () =>
      import("../../../module/VQGuildGift/VQMyLuckyBagView").then((m) => m.VQMyLuckyBagView),
  },
  VQGuildEscortCarInfoView: {
    packageName: "VQGuildEscort",
    // First of eight windows in the VQGuildEscort package. Their keys end in View or Tip, but the
    // entries have the same form, and the ending has no effect in this table.
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortCarInfoView").then(
        (m) => m.VQGuildEscortCarInfoView,
      ),
  },
  VQGuildEscortGetTip: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortGetTip").then(
        (m) => m.VQGuildEscortGetTip,
      ),
  },
  VQGuildEscortInfoTip: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortInfoTip").then(
        (m) => m.VQGuildEscortInfoTip,
      ),
  },
  VQGuildEscortInvTip: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortInvTip").then(
        (m) => m.VQGuildEscortInvTip,
      ),
  },
  VQGuildEscortLogView: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortLogView").then(
        (m) => m.VQGuildEscortLogView,
      ),
  },
  VQGuildEscortNiceEvtTip: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortNiceEvtTip").then(
        (m) => m.VQGuildEscortNiceEvtTip,
      ),
  },
  VQGuildEscortRankTip: {
    packageName: "VQGuildEscort",
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortRankTip").then(
        (m) => m.VQGuildEscortRankTip,
      ),
  },
  VQGuildEscortView: {
    packageName: "VQGuildEscort",
    module: VQModuleEm.VQGuildEscort,
    // The only escort entry with a module number; the other seven leave the field out.
    view: () =>
      import("../../../module/VQGuildEscort/VQGuildEscortView").then((m) => m.VQGuildEscortView),
  },
  VQGuildGVGDescView: {
    packageName: "VQGuildGVG",
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGDescView").then((m) => m.VQGuildGVGDescView),
  },
  VQGuildGVGFightRecordOneView: {
    packageName: "VQGuildGVG",
    // The One in this key separates it from VQGuildGVGFightRecordView just below. Both are full
    // entries with their own files, so neither works as a fallback for the other.
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGFightRecordOneView").then(
        (m) => m.VQGuildGVGFightRecordOneView,
      ),
  },
  VQGuildGVGFightRecordView: {
    packageName: "VQGuildGVG",
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGFightRecordView").then(
        (m) => m.VQGuildGVGFightRecordView,
      ),
  },
  VQGuildGVGPreView: {
    packageName: "VQGuildGVG",
    // Keys are case-sensitive: PreView is written with a capital V here, while VQGuildPreviewView
    // above uses a small one. A lookup with the wrong case finds no entry.
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGPreView").then((m) => m.VQGuildGVGPreView),
  },
  VQGuildGVGRankView: {
    packageName: "VQGuildGVG",
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGRankView").then((m) => m.VQGuildGVGRankView),
  },
  VQGuildGVGReplaceView: {
    packageName: "VQGuildGVG",
    view: () =>
      import("../../../module/VQGuildGVG/VQGuildGVGReplaceView").then(
        (m) => m.VQGuildGVGReplaceView,
      ),
  },
  VQGuildGVGView: {
    packageName: "VQGuildGVG",
    module: VQModuleEm.VQGuildGVG,
    // Carries the module number for the GVG group; the six other entries of that package have
    // none.
    view: () => import("../../../module/VQGuildGVG/VQGuildGVGView").then((m) => m.VQGuildGVGView),
  },
  VQGuildGiftMainView: {
    packageName: "VQGuildYard",
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuildGift/VQGuildGiftMainView").then((m) => m.VQGuildGiftMainView),
  },
  VQGuildGiftProbView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildGift/VQGuildGiftProbView").then((m) => m.VQGuildGiftProbView),
  },
  VQGuildHelpLogView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildHelp/VQGuildHelpLogView").then((m) => m.VQGuildHelpLogView),
  },
  VQGuildHelpMainView: {
    packageName: "VQGuildYard",
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuildHelp/VQGuildHelpMainView").then((m) => m.VQGuildHelpMainView),
  },
  VQGuildHelpView: {
    packageName: "VQGuildYard",
    // Distinct from VQGuildHelpMainView above, which has the same package and folder but also a
    // module number.
    view: () =>
      import("../../../module/VQGuildHelp/VQGuildHelpView").then((m) => m.VQGuildHelpView),
  },
  VQGuildIntegralView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildTask/VQGuildIntegralView").then((m) => m.VQGuildIntegralView),
  },
  VQGuildListView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildCreate/VQGuildListView").then(
        (m) => m.VQGuildListView,
      ),
  },
  VQGuildLiuHeOpenView: {
    packageName: "VQGuildLiuHe",
    // Neither this window nor VQGuildLiuHeView sets a module number, so the table alone does not
    // tie this pair to a value of VQModuleEm.
    view: () =>
      import("../../../module/VQGuildLiuHe/VQGuildLiuHeOpenView").then(
        (m) => m.VQGuildLiuHeOpenView,
      ),
  },
  VQGuildLiuHeView: {
    packageName: "VQGuildLiuHe",
    view: () =>
      import("../../../module/VQGuildLiuHe/VQGuildLiuHeView").then((m) => m.VQGuildLiuHeView),
  },
  VQGuildLvupView: {
    packageName: "VQGuildWorld",
    // The VQGuildWorld package is also named by VqGuildGuideChangeView in the guide table, so
    // renaming the package has to reach both tables.
    view: () =>
      import("../../../module/VQGuildWorld/view/VQGuildLvupView").then((m) => m.VQGuildLvupView),
  },
  VQGuildMapView: {
    packageName: "VQGuild",
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuild/view/guildMain/VQGuildMapView").then((m) => m.VQGuildMapView),
  },
  VQGuildMemberView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildNew/VQGuildMemberView").then(
        (m) => m.VQGuildMemberView,
      ),
  },
  VQGuildMineContent1: {
    packageName: "VQGuildMine",
    module: VQModuleEm.VQGuildMine,
    // Two mine entries, this one and VQGuildMineView, carry VQGuildMine. Code that searches the
    // table by module number can therefore meet more than one match, even in this small group.
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineContent1").then((m) => m.VQGuildMineContent1),
  },
  VQGuildMineDispatchView1: {
    packageName: "VQGuildMine",
    // The three dispatch windows differ only in their final digit, and that digit appears in the
    // key, the path and the export. When copying an entry, change it in all three places: a digit
    // left over in the path together with the callback would still load, but would give the class
    // of another window.
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineDispatchView1").then(
        (m) => m.VQGuildMineDispatchView1,
      ),
  },
  VQGuildMineDispatchView2: {
    packageName: "VQGuildMine",
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineDispatchView2").then(
        (m) => m.VQGuildMineDispatchView2,
      ),
  },
  VQGuildMineDispatchView3: {
    packageName: "VQGuildMine",
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineDispatchView3").then(
        (m) => m.VQGuildMineDispatchView3,
      ),
  },
  VQGuildMineTips1: {
    packageName: "VQGuildMine",
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineTips1").then((m) => m.VQGuildMineTips1),
  },
  VQGuildMineTips2: {
    packageName: "VQGuildMine",
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineTips2").then((m) => m.VQGuildMineTips2),
  },
  VQGuildMineView: {
    packageName: "VQGuildMine",
    module: VQModuleEm.VQGuildMine,
    view: () =>
      import("../../../module/VQGuildMine/VQGuildMineView").then((m) => m.VQGuildMineView),
  },
  VQGuildMirageApplyView: {
    packageName: "VQGuildMirage",
    // None of the eight windows in the VQGuildMirage package has a module number, including the
    // ones that look like its main windows.
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageApplyView").then(
        (m) => m.VQGuildMirageApplyView,
      ),
  },
  VQGuildMirageBoxRewardView: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageBoxRewardView").then(
        (m) => m.VQGuildMirageBoxRewardView,
      ),
  },
  VQGuildMirageGetRewardView: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageGetRewardView").then(
        (m) => m.VQGuildMirageGetRewardView,
      ),
  },
  VQGuildMirageMsgView: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageMsgView").then(
        (m) => m.VQGuildMirageMsgView,
      ),
  },
  VQGuildMiragePreView: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMiragePreView").then(
        (m) => m.VQGuildMiragePreView,
      ),
  },
  VQGuildMirageView: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageView").then((m) => m.VQGuildMirageView),
  },
  VQGuildMirageView2: {
    packageName: "VQGuildMirage",
    // VQGuildMirageView and VQGuildMirageView2 are both registered, each with its own class, so
    // the key passed by the caller decides which one loads; nothing in this table prefers the 2.
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageView2").then((m) => m.VQGuildMirageView2),
  },
  VQGuildMirageView2Content1: {
    packageName: "VQGuildMirage",
    view: () =>
      import("../../../module/VQGuildMirage/VQGuildMirageView2Content1").then(
        (m) => m.VQGuildMirageView2Content1,
      ),
  },
  VQGuildNewInfoView: {
    packageName: "VQGuild",
    // Back to the VQGuild package: its entries are not grouped together in this table, so search
    // by package name before renaming it.
    view: () =>
      import("../../../module/VQGuild/view/guildNew/VQGuildNewInfoView").then(
        (m) => m.VQGuildNewInfoView,
      ),
  },
  VQGuildNewMainView: {
    packageName: "VQGuild",
    module: VQModuleEm.VQGuildMain,
    view: () =>
      import("../../../module/VQGuild/view/guildNew/VQGuildNewMainView").then(
        (m) => m.VQGuildNewMainView,
      ),
  },
  VQGuildRuinHuntGetRewardView: {
    packageName: "VQGuildRuinHunt",
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntGetRewardView").then(
        (m) => m.VQGuildRuinHuntGetRewardView,
      ),
  },
  VQGuildRuinHuntTip1: {
    packageName: "VQGuildRuinHunt",
    // Tip1 to Tip4 each have their own file and class rather than one class with a parameter, so a
    // fifth would need a new entry here as well as a new file.
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntTip1").then(
        (m) => m.VQGuildRuinHuntTip1,
      ),
  },
  VQGuildRuinHuntTip2: {
    packageName: "VQGuildRuinHunt",
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntTip2").then(
        (m) => m.VQGuildRuinHuntTip2,
      ),
  },
  VQGuildRuinHuntTip3: {
    packageName: "VQGuildRuinHunt",
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntTip3").then(
        (m) => m.VQGuildRuinHuntTip3,
      ),
  },
  VQGuildRuinHuntTip4: {
    packageName: "VQGuildRuinHunt",
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntTip4").then(
        (m) => m.VQGuildRuinHuntTip4,
      ),
  },
  VQGuildRuinHuntView: {
    packageName: "VQGuildRuinHunt",
    view: () =>
      import("../../../module/VQGuildRuinHunt/VQGuildRuinHuntView").then(
        (m) => m.VQGuildRuinHuntView,
      ),
  },
  VQGuildSettingView: {
    packageName: "VQGuild",
    view: () =>
      import("../../../module/VQGuild/view/guildNew/VQGuildSettingView").then(
        (m) => m.VQGuildSettingView,
      ),
  },
  VQGuildSouvenirView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildGift/VQGuildSouvenirView").then((m) => m.VQGuildSouvenirView),
  },
  VQGuildSpoilView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildGift/VQGuildSpoilView").then((m) => m.VQGuildSpoilView),
  },
  VQGuildTaskMainView: {
    packageName: "VQGuildYard",
    module: VQModuleEm.VQGuildMain,
    // Has a module number, while VQGuildTaskView just below, from the same package and folder,
    // does not.
    view: () =>
      import("../../../module/VQGuildTask/VQGuildTaskMainView").then((m) => m.VQGuildTaskMainView),
  },
  VQGuildTaskView: {
    packageName: "VQGuildYard",
    view: () =>
      import("../../../module/VQGuildTask/VQGuildTaskView").then((m) => m.VQGuildTaskView),
  },
  VQGuildTechnologyDesc: {
    packageName: "VQGuildTechnology",
    view: () =>
      import("../../../module/VQGuildTechnology/VQGuildTechnologyDesc").then(
        (m) => m.VQGuildTechnologyDesc,
      ),
  },
  VQGuildTechnologyMainView: {
    packageName: "VQGuildTechnology",
    module: VQModuleEm.VQGuildScience,
    // The module member is VQGuildScience while both package and folder are VQGuildTechnology, so
    // the module can't be looked up in VQModuleEm by package name.
    view: () =>
      import("../../../module/VQGuildTechnology/VQGuildTechnologyMainView").then(
        (m) => m.VQGuildTechnologyMainView,
      ),
  },
  VQTipsWonderSkillView: {
    packageName: "VQGuildWonder",
    view: () =>
      import("../../../module/VQGuildWonder/VQTipsWonderSkillView").then(
        (m) => m.VQTipsWonderSkillView,
      ),
  },
  VQOpenTreasureBoxView: {
    packageName: "VQOpenTreasureBox",
    view: () =>
      import("../../../module/VQOepnTreasureBox/VQOpenTreasureBoxView").then(
        (m) => m.VQOpenTreasureBoxView,
      ),
  },
});
