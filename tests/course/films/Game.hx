// A Flash film with a script. It is green until it is clicked, and tells the page all that happens to it.
import flash.Lib;
import flash.display.Loader;
import flash.display.Sprite;
import flash.external.ExternalInterface;
import flash.net.URLLoader;
import flash.net.URLRequest;

class Game {
  static function tell(news:String) ExternalInterface.call("tell", news);

  static function main() {
    final board = new Sprite();
    function paint(colour) {
      board.graphics.beginFill(colour);
      board.graphics.drawRect(0, 0, 600, 300);
    }
    paint(0x00FF00);
    Lib.current.addChild(board);
    board.addEventListener("click", _ -> {
      paint(0x0000FF);
      tell("clicked");
    });
    Lib.current.stage.addEventListener("keyDown", _ -> tell("key"));

    final companion = new Loader();
    companion.contentLoaderInfo.addEventListener("complete", _ -> tell("companion loaded"));
    companion.load(new URLRequest("game2.swf"));

    final stranger = new URLLoader();
    stranger.addEventListener("complete", _ -> tell("stranger answered"));
    stranger.addEventListener("ioError", _ -> tell("stranger refused"));
    stranger.load(new URLRequest(ExternalInterface.call("addressOfStranger")));
  }
}
