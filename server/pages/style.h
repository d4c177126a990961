#pragma once

namespace server {

// One unit is a third of the app's own, so that pages and screens match.
inline constexpr const char* style = R"css(
*{box-sizing:border-box;margin:0;-webkit-tap-highlight-color:transparent}
html{background:#FFF8EA}
body{font:bold 14.7px/1.2 "Noto Sans CJK SC",sans-serif;color:#3B2A52;padding:12px 16px 40px;max-width:540px;margin:auto;-webkit-user-select:none}
a{color:inherit;text-decoration:none}
img{display:block}
h1,h2,h3,.round,.price,.go,.plain,.small{font-weight:400;-webkit-text-stroke:.048em currentColor;paint-order:stroke;stroke-linejoin:round;letter-spacing:.03em}
h1{font-size:28px;margin:8px 0 4px}
h2{font-size:20px;margin:24px 0 12px;display:flex;justify-content:space-between;align-items:center}
h2>a{font:bold 12px "Noto Sans CJK SC";color:#7B6A87;-webkit-text-stroke:0;padding:10px 0 10px 24px}
h3{font-size:16.7px}
.note{font-size:12px;color:#7B6A87}
p{line-height:1.5}
.price{color:#D93A58;font-size:20px;letter-spacing:0}
.price small{font-size:12px;margin-right:1px}
.big .price{font-size:28px}
.big .price small{font-size:16.7px}
.old{font-size:12px;color:#7B6A87;text-decoration:line-through}
.card{background:#fff;border-radius:17px;box-shadow:0 3px 0 #F3E7D1}
.two{display:grid;grid-template-columns:1fr 1fr;gap:11px 8px}
.three{display:grid;grid-template-columns:1fr 1fr 1fr;gap:11px 8px}
.four{display:grid;grid-template-columns:repeat(4,1fr);gap:8px}
.row{display:flex;align-items:center;gap:8px}
.grow{flex:1;min-width:0}
.goods{display:block;padding:6px 6px 10px}
.goods .shot{border-radius:12px;height:104px;display:flex;align-items:center;justify-content:center}
.goods .shot img{width:84px;height:84px}
.goods h3,.goods .note{margin:8px 5px 0;white-space:nowrap;overflow:hidden;text-overflow:ellipsis}
.goods .note{margin-top:3px}
.goods .row{margin:6px 5px 0;justify-content:space-between}
.go,.plain,.small{display:flex;align-items:center;justify-content:center;gap:7px;border:0;font-family:inherit;color:#3B2A52;text-align:center;width:100%}
.go{height:50px;border-radius:18px;font-size:24px;background:linear-gradient(#FFD65E,#FFC42E);box-shadow:0 5.3px 0 #E58E0A,0 9px 9px rgba(59,42,82,.2);margin-bottom:5px}
.plain{height:35.3px;border-radius:12.7px;font-size:16.7px;background:linear-gradient(#fff,#FFFDF8);box-shadow:0 3.3px 0 #EBDABD,0 7px 9px rgba(59,42,82,.16);margin-bottom:3px}
.small{width:30.7px;height:30.7px;border-radius:11px;background:linear-gradient(#FFD65E,#FFC42E);box-shadow:0 2.7px 0 #E58E0A;flex:none}
.light{background:#fff;box-shadow:0 2.7px 0 #EBDABD}
a:active .small,.small:active{transform:translateY(2px);box-shadow:0 .7px 0 #E58E0A}
.go:active{transform:translateY(4.6px);box-shadow:0 .7px 0 #E58E0A,0 3px 4px rgba(59,42,82,.2)}
.plain:active{transform:translateY(2.6px);box-shadow:0 .7px 0 #EBDABD,0 3px 4px rgba(59,42,82,.16)}
.icon{display:inline-block;width:.95em;height:.95em;background:currentColor;-webkit-mask:var(--i) center/contain no-repeat;flex:none}
.chip{text-align:center;padding:9px 2px 8px}
.chip img{width:38px;height:38px;margin:0 auto 5px}
.list>*{display:flex;align-items:center;gap:12px;padding:10px 14px;min-height:54px;border-top:2px solid #F3E7D1}
.list>*:first-child{border:0}
.list img{width:32px;height:32px}
.tag{display:inline-block;border-radius:9px;padding:3px 8px;font-size:12px;background:#E2F3D0;color:#24814A}
.due{background:#FFE9E6;color:#D93A58}
.field{display:block;width:100%;height:48px;border:0;border-radius:14.7px;background:#fff;box-shadow:0 3px 0 #F3E7D1;padding:0 16px;font:inherit;font-size:16.7px;color:#3B2A52;margin-top:12px;outline:0}
.field:focus{box-shadow:0 0 0 2.5px #FFC42E}
.field::placeholder{color:#7B6A87}
.stack>*+*{margin-top:18px}
.pay{position:sticky;bottom:0;margin:12px -16px 0;padding:12px 16px 34px;background:linear-gradient(#FFF8EA00,#FFF8EA 12px)}
.pay .stack{margin-top:8px}
.sum{margin:20px 0 16px}
.centre{text-align:center}
.centre img{margin:24px auto 12px}
)css";

}  // namespace server
