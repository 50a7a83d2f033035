/** The channel without a platform behind it: an account is a name typed on this device. */
export const LOCAL_CHANNEL = 1;
/** Their SDKs show no login of their own after a logout. */
export const RELOADING_CHANNELS = [LOCAL_CHANNEL, 10024, 10027];

/** This deployment's addresses and switches. An address without a host is at the page's origin. */
export const local = {
  /** A TTF file for all text. Empty: the device's own Chinese font, under the family "SimHei". */
  font: "",
  IP_Login_Url: "/api/login",
  IP_Login_Notice_Url: "/api/notice",
  /** The platform's web service, for a publisher's channel outside its app. */
  platformUrl: "/api/platform",
  /** The host of the client log service, which has ports of its own. Empty: the page's origin. */
  logHost: "",
  channelType: LOCAL_CHANNEL as number,
  /** Goes in front of every channel event point. */
  channelName: "local",
  /** Which of the fifteen columns of "config/VQ_serverList.json" names the servers. */
  serverNameScheme: 2,
  /** Custom channel event points are sent. */
  isAutoEnter: false,
  /** An account that still has to prove its real name is kept out. */
  isCheckPlayer: true,
  /** The mini-game build, whose host brings its own loading page. */
  isqgame: false,
  /** The age sign shows on the login screen. */
  isAgeTip: true,
  /** Nothing can be bought for money, until the hidden gesture of the login allows it. */
  disenabledRecharge: false,
  /** Textures are not compressed, so the resource manager checks memory more often. */
  closeAstc: true,
  openAssistant: false,
  openQuestionnaire: false,
  openWechatAccount: false,
  /** The account is a copy to look at: custom data is not saved. */
  copyOpen: false,
};
