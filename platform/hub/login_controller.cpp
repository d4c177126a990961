
/*
 * Shows the dialogs for signing in and for registering, both made from a Form on one shared
 * screen. A dialog adds its fields and message line, checks what was typed, and hands a request
 * the callback from answer(), which ends in an error text or in succeed(). What the player wanted
 * to do travels as `then`: it moves along when one dialog replaces the other, runs once after a
 * success, and is dropped when the player leaves. messageLine() has to be called before the dialog
 * opens, since say() writes to the label it makes.
 */
#include "platform/hub/login_controller.h"

#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/request.h"
#include "platform/account/text_checks.h"
#include "platform/account/verify.h"
#include "platform/front/loading.h"
#include "platform/front/open_panel.h"
#include "platform/front/signed_in_again.h"
#include "platform/look/panel.h"
#include "platform/look/text_field.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;
using engine::TextInput;
using Kind = engine::TextInput::Kind;

constexpr int resendAfter = 60;  // seconds

engine::Ref<Object> screen;

// Checks and requests both read the fields through this, so what was checked is what gets sent.
// Passwords lose their outer blanks as well.
std::string typed(const TextInput& input) { return engine::trimmed(input.text()); }

/// A dialog with fields to fill in, and a line that says what is wrong with them.
class Form : public engine::Behaviour {
public:
    Form(look::Panel& panel, std::function<void()> then) : panel(panel), then(std::move(then)) {}
    look::Panel& panel;
    std::function<void()> then;

    /// Null where the scene shows no interface.
    static Form* open(std::function<void()> then) {
        if (!screen) screen = dialogScreen("SignIn", Layer::reward);
        if (!screen) return nullptr;
        // The screen is used again, so the dialog before it is removed here; that keeps it to one
        // at a time. Its `then` goes too, unless the caller moved it out first.
        for (Object* old : screen->children()) old->destroy();
        look::Panel& panel = look::Panel::onto(*screen, look::palette(Game::Palette::apple));
        Form& form = panel.veil().add<Form>(panel, std::move(then));
        whenSignedInAgain(form, [&form] { form.succeed(); });  // by the form before, whose answer was slow
        return &form;
    }

    TextInput& field(const char* icon, const char* hint, Kind kind, int limit) {
        TextInput& input = look::textField(panel.space(120, 20), 788, icon, hint, kind, limit);
        input.onChanged = [this] { say(""); };
        return input;
    }
    void messageLine() {
        message = &panel.space(44, 20).add<engine::Label>("", look::body(look::noteSize, look::berry));
    }

    void say(const std::string& text) const { message->text = text; }
    /// Told twice, so that it's seen wherever the player looks.
    bool refuse(TextInput& input, const char* shortly, const char* text) const {
        toast(shortly);
        say(text);
        input.focus();
        // False lets a check end in `|| refuse(...)`. Checks joined by && then stop at the first
        // bad field, and the focus stays there.
        return false;
    }
    bool hasPhone(TextInput& input) const {
        return Util::IsPhoneNo(typed(input)) || refuse(input, "手机号码有误！", "请输入有效的手机号码！");
    }
    bool hasLength(TextInput& input, std::size_t least, const char* text) const {
        // Counted in UTF-16 units, not bytes: a nickname of three Chinese characters has length 3,
        // though it takes nine bytes in UTF-8.
        return engine::toUtf16(typed(input)).size() >= least || refuse(input, text, text);
    }

    /// What comes of a request that signs in.
    BaseUser::Callback answer(const char* failure) {
        // This runs while the request's arguments are evaluated, so the loading sign is up before
        // the request starts. Only the callback takes it down: call answer() just where the result
        // is passed to a request.
        say("");
        Loading::Show();
        // The dialog may be gone when the answer comes, hence the Ref, and the loading sign is
        // hidden before that is checked. No account at all shows `failure`; an account with an
        // error shows its own reason. `failure` is kept as a bare pointer, so pass a literal.
        return [form = engine::Ref<Form>(*this), failure](const BaseUser* account) {
            Loading::Hide();
            if (!form) return;
            if (!account) return form->say(failure);
            if (account->error == 0) return form->succeed();
            toast(account->reason);
            form->say(account->reason);
        };
    }

private:
    void succeed() {
        // A success can be reported twice, by this form's own answer and by whenSignedInAgain; the
        // second one finds the panel closing and stops.
        if (panel.isClosing()) return;
        // Taken out before closing and called last, so that it doesn't depend on the form and can
        // open a dialog of its own.
        const auto next = std::move(then);
        panel.close();
        toast("登陆成功！");
        if (next) next();
    }
    engine::Label* message = nullptr;
};

/// Blocks its button for a minute, and counts the seconds on it.
engine::Routine countDown(engine::Ref<look::Button> button) {
    const std::string text = "获取验证码";
    // Shows 60 first and 1 last, a second each. The caller has already made the button unusable;
    // it's given back only after the loop.
    for (int left = resendAfter; left > 0; --left) {
        button->look.text = engine::concat(left);
        co_await engine::realSeconds(1);
    }
    button->look.text = text;
    button->setUsable(true);
}

}  // namespace

void LoginController::Show(std::function<void()> then) {
    Form* form = Form::open(std::move(then));
    if (!form) return;
    look::Panel& panel = form->panel;
    const auto leave = [&panel] { panel.close(); };
    panel.medal("fox").title("欢迎来到果园");
    TextInput& phone = form->field("ui/phone", "手机号码", Kind::Phone, 20);
    TextInput& pwd = form->field("ui/lock", "密码", Kind::Password, 0);
    form->messageLine();
    const auto login = [form, &phone, &pwd] {
        if (!form->hasPhone(phone) || !form->hasLength(pwd, 6, "请输入6位以上密码！")) return;
        BaseUser::Login(typed(phone), typed(pwd), form->answer("登陆错误！"));
    };
    phone.onDone = [&pwd] { pwd.focus(); };
    pwd.onDone = login;
    panel.go("ui/check", "登录", login)
        .pair({nullptr, "注册新账号", [form] { LoginRegisterController::Show(std::move(form->then)); }},
              {nullptr, "先逛逛", leave})
        .onBackKey(leave)
        .open();
}

// The screen stays when a dialog goes, so it's the children that tell.
bool LoginController::isOpen() { return screen && screen->childCount() > 0; }

void LoginController::afterSignIn(std::function<void()> action) {
    if (BaseUser::User()) action();
    else Show(std::move(action));
}

void LoginRegisterController::Show(std::function<void()> then) {
    Form* form = Form::open(std::move(then));
    if (!form) return;
    look::Panel& panel = form->panel;
    const auto leave = [&panel] { panel.close(); };
    panel.medal("fox").title("种下第一棵树");
    TextInput& phone = form->field("ui/phone", "手机号码", Kind::Phone, 20);

    constexpr float codeWidth = 468, buttonWidth = 296;
    Object& row = panel.space(120, 20);
    TextInput& code = look::textField(row, codeWidth, "ui/message", "验证码", Kind::Number, 8);
    look::Button& send = look::button(row, {788 - buttonWidth / 2, 55}, buttonWidth, {.text = "获取验证码"}, {});
    // The button is blocked before the request, so one tap sends one message. The countdown starts
    // with the answer, whatever it says, and only if the button still exists. The focus moves to
    // the code at once, without waiting for it.
    send.onTapped = [form, &phone, &code, &send] {
        if (!form->hasPhone(phone)) return;
        form->say("");
        send.setUsable(false);
        Verify::send(typed(phone), [button = engine::Ref(send)](const Verify* answer) {
            if (!answer || answer->error != 0)
                toast(answer && !answer->reason.empty() ? answer->reason.c_str() : "验证码发送失败");
            if (button) button->run(countDown(button));
        });
        code.focus();
    };

    TextInput& nickName = form->field("ui/user", "昵称", Kind::Text, 12);
    TextInput& pwd = form->field("ui/lock", "设置密码", Kind::Password, 0);
    form->messageLine();
    const auto signUp = [form, &phone, &code, &nickName, &pwd] {
        // && checks phone, code, password and nickname in this order, and the request is made only
        // when all four pass.
        if (form->hasPhone(phone) && form->hasLength(code, 6, "请输入验证码！") &&
            form->hasLength(pwd, 6, "请输入6位以上密码！") && form->hasLength(nickName, 3, "请输入3位以上昵称！"))
            BaseUser::LoginRegister(typed(phone), typed(pwd), typed(nickName), typed(code), form->answer("注册错误！"));
    };
    phone.onDone = [&send, &code] {
        // Finishing the phone number works like a tap on the button, check included. During the
        // countdown it only moves on to the code.
        if (send.usable()) send.onTapped();
        else code.focus();
    };
    code.onDone = [&nickName] { nickName.focus(); };
    nickName.onDone = [&pwd] { pwd.focus(); };
    pwd.onDone = signUp;
    Object& terms = panel.space(60, 24);
    auto& link = terms.add<engine::Button>();
    terms.add<engine::Label>("注册即同意《果园用户协议》", look::body(look::noteSize, look::ink2));
    link.onTapped = [] { CanvasWebView::Show("kupola/public/login_register_agreement.aspx?parent=farm", true); };
    panel.go("ui/check", "注册", signUp)
        .pair({nullptr, "已有账号", [form] { LoginController::Show(std::move(form->then)); }},
              {nullptr, "先逛逛", leave})
        .onBackKey(leave)
        .open();
}

}  // namespace Tovani
