// The twelve decorations of the vineyard terrace, from back to front. A thing that is restored has one function for both states, with a flag "old".
import {seed,rnd,pick,times,each,sin,cos,lerp,pt,mix,tone,lit,haze,M,G,lin,rad,DOWN,ACROSS,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,blob,heart,plan,ring,face,tube,drum,turned,rock,shrub,weeds,vine,litter,rose,petals,cloth,bow,glow} from './shapes.mjs';
import {head,hand,arm,clasped,suit,skirt,hemmed,bodice} from './people.mjs';
import {P,EDGE,DROP,AMBER,WINE,OLIVE,SAND,GRAPE,MUSCAT,CLARET,SUN,SQUASH,DUSK,shade,vineLeaf,grapes,stock,sunflower,pumpkin,receding,masonry} from './vineyard-terrace-ground.mjs';
export {scenery} from './vineyard-terrace-ground.mjs';
const TERRA=['#FFB884','#E67848','#B04838','#78302C'], OCHRE=['#FFF0B8','#FFD078','#E09858','#985434'], IRON=['#A898A8','#6C5468','#48344C','#34223C'], HOLE='#4A2C38',
  FADED=['#F0CCA4','#CC9C7C','#9C7060','#68443C'], WORN=['#F8E8BC','#E0C494','#B48C74','#7C5648'];
const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
const arch=(x,y,r,h)=>`M${x-r} ${y}v${r-h}a${r} ${r} 0 0 1 ${2*r} 0V${y}Z`;
const leafy=(f,k,r,ps)=>each(k,(i,t)=>{const [x,y]=f(t);return vineLeaf(x+rnd(-r,r)*.5,y+rnd(-r,r)*.5,r*rnd(.8,1.15),pick(ps))});
const bouquet=(x,y,r)=>each(7,i=>vineLeaf(x+cos(i*51)*r*.75,y+sin(i*51)*r*.55,r*.5,i%2?OLIVE:AMBER))+rose(x-r*.62,y+r*.1,r*.42,M.cream)+rose(x+r*.62,y+r*.1,r*.42,CLARET)+sunflower(x,y,r*.66);

// ---------- the rows on the slope
const slope=(j,draw)=>receding([620+j*52,500+j*j*.5],[536+j*88,644+j*3],.34,.8,6,draw);
const stump=(x,y,k,i)=>at(x,y,k,tube('M6 0V-66',4,M.drift)+tube('M0 0q-8-16 0-28q-8-14-24-14M0-28q10-14 26-12',4,M.rust)+(i%2?vineLeaf(-18,-38,12,G.dry)+vineLeaf(20,-42,11,G.dry):''),rnd(-20,20))+weeds(x+20,y+4,k*.7);
const planted=list=>()=>each(list,j=>slope(j,(x,y,k)=>stock(x,y,k,haze(j%2?AMBER:OLIVE,.36,'#FFD890'),haze(GRAPE,.3,'#F0B8A0'))));
const vines={before:()=>each(5,j=>slope(j,stump)), left:planted([0,1]), right:planted([4,3]), middle:planted([2])};

// ---------- farmhouse
const V=plan(274,650,16,.8);
const house=old=>{seed(11);const wall=old?WORN:OCHRE,roof=old?FADED:TERRA,paint=old?M.drift:['#A8DCC0','#4C9C88','#2C6C6C','#1C4448'],stone=old?WORN:SAND;
  const window=(x,y)=>path(arch(x,y,11,36),old?HOLE:lin(['#FFF4B8','#FFB858'],DOWN),wall[3],2.5)+(old?tube(`M${x-15} ${y-26}l30 16`,5,paint)+at(x-13,y-30,1,box(-10,0,10,30,paint[1],paint[3]),20)
    :line(`M${x} ${y}v-35m-10 16h20`,wall[3],1.8)+each([-23,13],d=>box(x+d,y-31,10,31,body(paint),paint[3])));
  const tiles=(a,b,c,d,k)=>{const q=(s,t)=>[0,1].map(j=>lerp(lerp(a[j],b[j],s),lerp(d[j],c[j],s),t));return path(poly([a,b,c,d]),old?HOLE:roof[2],roof[3],4)+each(k,(i,s)=>each(4,j=>old&&k>8&&(i>3&&i<7&&j>0&&j<3||i==11&&j==1)?'':
    line(poly([q(s,j/4),q(s,(j+1)/4)],''),roof[3],12)+line(poly([q(s,j/4),q(s,(j+1)/4)],''),lit(roof,rnd(.45,.85)),9)))};
  const block=(v0,v1,u0,u1,h,front,k)=>{const w=v1-v0,m=(u0+u1)/2,inset=k>8?26:w/2-4,top=[V(v0+inset,m,h+44),V(v1-inset,m,h+44)];
    return path(poly([V(v1,u0),V(v1,u1),V(v1,u1,h),V(v1,u0,h)]),mix(wall[2],DUSK,.14),wall[3])+face(V(v0,u0),V(v0+1,u0),V(v0,u0,-1),box(0,-h,w,h,lin([wall[0],wall[1],lit(wall,.35)]),wall[3],2.5)+masonry(1,-22,w-2,22,stone,26)
      +(old?each(3,()=>path(blob(rnd(20,w-20),-rnd(40,h-20),16,9),M.rust[0],wall[2],1.5)):'')+front+fade(.25,box(0,-h,w,20,DUSK)))
      +path(poly([V(v1+12,u0-12,h-2),V(v1+12,u1+12,h-2),top[1]]),roof[2],roof[3],3)+tiles(V(v0-8,u0-12,h-2),V(v1+8,u0-12,h-2),top[1],top[0],k)};
  return blur(6,.35,path(poly([V(-94,0),V(216,-40),V(300,-10),V(280,120)]),DUSK))
    +block(-94,0,0,90,276,each([28,66],x=>path(arch(x,-206,12,42),HOLE,wall[3],2.5)+(old?'':path(`M${x-9} -214q3-4 3-13q6-9 12 0q0 9 3 13Z`,body(M.gold),M.gold[3],1.2)))+window(47,-122)+window(47,-42),8)
    +block(0,206,0,130,158,each([38,103,168],x=>window(x,-94))+window(38,-32)+window(168,-32)+path(arch(103,0,27,76),stone[0],stone[3],2)+path(arch(103,0,20,68),old?HOLE:body(CLARET),wall[3],2)+line('M103 0v-66',CLARET[3],2),15)
    +(old?weeds(...V(20,-10),.9)+weeds(...V(180,-16),.8):tube(poly([V(-47,45,318),V(-47,45,336)],''),2,M.gold)+path(heart(...V(-47,45,344),10),body(M.gold),M.gold[3],2))};
const farmhouse={before:()=>house(1), house:()=>house(0), creeper:()=>leafy(t=>V(4+6*sin(t*500),-3,t*140),20,11,[WINE])+leafy(t=>V(-92+7*sin(t*600),-3,t*190),26,11,[WINE])
  +each([56,150],v=>shrub(...V(v,-18,12),.42,OLIVE)+each(scatter(4,...V(v,-18,16),14,9),p=>rose(...p,6,M.red)))};

// ---------- the floor of the terrace
const paving=old=>{seed(21);const [v0,u0,w,d]=[-352,EDGE+12,54,65],rim=poly([P(v0,u0),P(v0+13*w,u0),P(v0+13*w,u0+8*d),P(v0,u0+8*d)]);
  return (old?'':path(rim,'#F8DCB0',SAND[3],13)+line(rim,SAND[0],9))+each(8,j=>each(13,i=>{const q=(a,b)=>P(v0+(i+a)*w+(old?rnd(-4,4):0),u0+(j+b)*d+(old?rnd(-6,6):0)),m=old?FADED:TERRA,inlay=!old&&(j==0||j==7||i==0||i==12);
    return old&&rnd()<.55?'':path(poly([q(.04,.05),q(.96,.05),q(.96,.95),q(.04,.95)]),lit(m,((i+j)%2?.55:.78)+rnd(-.08,.08)),m[2],1.3)+(inlay?path(poly([q(.5,.14),q(.86,.5),q(.5,.86),q(.14,.5)]),'#FFF0D0')+oval(...q(.5,.5),7,4,'#3C8C98'):'')}))};
const floor={before:()=>paving(1)+each(scatter(13,650,1080,330,90),p=>weeds(...p,rnd(.55,.9)))+litter(26,650,1080,330,90), tiles:()=>paving(0)};

// ---------- pergola: its far posts are drawn before the table, the near ones with the roof, which nothing on the table reaches
const POSTS=[-290,-130,130,290], DEEP=135, HIGH=282;
const post=(v,u,old,h=HIGH)=>{const [x,y]=P(v,u),m=haze(old?WORN:M.cream,u>0?.3:0,SAND[2]);return blur(3,.32,path(poly([[x-14,y],[x+14,y-6],[x+190,y+48],[x+166,y+58]]),DUSK))+drum(x,y,21,26,old?WORN:SAND)+turned(x,y-27,[[14,0],[14,h*.3],[11.5,h-44]],m)
  +(h<HIGH?oval(x,y-h+17,11,5,m[2],m[3],2):drum(x,y-h+16,19,11,m))+(old?path(blob(x,y-rnd(50,h-40),8,16),M.rust[0]):'')};
// Seven rafters cross the two beams. The vine was led along the bays between them, so that wood and leaves take turns.
const RAFTERS=times(7,(_,t)=>lerp(-300,300,t)), ROOF=(v,u,h=0)=>P(v,u,HIGH+16+h+24*(1-(u/DEEP)**2));
const beams=old=>{const m=old?M.drift:M.wood;return tube(poly([P(-326,DEEP,HIGH),P(326,DEEP,HIGH)],''),13,m)+tube(poly([P(-326,-DEEP,HIGH),P(old?-100:326,-DEEP,HIGH)],''),old?15:19,m)
  +(old?each(11,(i,t)=>{const v=lerp(-300,300,t);return i>3||i==1?i%3?'':tube(poly([P(v,DEEP+30,HIGH+12),P(v+20,20,HIGH-50)],''),8,m):tube(curve([P(v,DEEP+40,HIGH+12),P(v,0,HIGH+34),P(v,-DEEP-46,HIGH+10)]),9,m)})
    :each(RAFTERS,v=>tube(curve(trace(t=>ROOF(v,lerp(DEEP+36,-DEEP-40,t)))),11,m)))};
// One bay of leaves: a soft roll, lit from the left, that ends in a tongue over the front beam. From bay to bay the sun turns gold to wine.
const EMBER=['#701C24','#BC3C1C','#F47428','#FFA048','#FFDC8C'], HUES=times(6,(_,t)=>AMBER.map((c,i)=>tone([c,EMBER[i],WINE[i]],t)));
const bay=i=>{const p=HUES[i],c=(RAFTERS[i]+RAFTERS[i+1])/2,q=(s,t)=>{const end=Math.max(0,t-.8)/.2,back=Math.max(0,.12-t)/.12,w=35*Math.sqrt(1-.8*end*end-.6*back*back);return ROOF(c+s*w,lerp(DEEP+16,-DEEP-20,Math.min(1,t*1.08)),10*(1-s*s)-46*end**1.6)};
  const side=s=>times(13,(_,t)=>q(s,t)),shape=curve([...side(-1),...side(1).reverse()],true),top=q(0,0)[1],foot=q(0,1)[1],down=f=>{let t=0;while(t<1&&q(0,t)[1]<lerp(top,foot,f))t+=.01;return t};
  const row=(s,k,r,t,turn=0)=>each(k,(_,f)=>vineLeaf(...q(s,down(lerp(.02,.95,f))),r*rnd(.94,1.06)*lerp(.85,1.06,f),p,t(f),turn+rnd(-12,12)));
  return path(shape,lin([p[3],p[2],p[1]],ACROSS),p[0],6)+row(.84,7,15,()=>.3,-20)+row(-.86,7,15,()=>.55,20)+row(.3,6,19,()=>.5)+row(-.26,7,20,f=>.72+.12*f)};
// Lays a drawing into the upright plane of the near posts, where y counts downwards from the beam.
const upright=s=>face(P(0,-DEEP,HIGH),P(1,-DEEP,HIGH),P(0,-DEEP,HIGH-1),s);
const pergola={before:()=>each(POSTS,v=>post(v,DEEP,1))+each(POSTS,(v,i)=>post(v,-DEEP,1,[HIGH,HIGH,120,190][i]))+beams(1)+vine(t=>{const [x,y]=P(-290,-DEEP,t*280);return [x+12*sin(t*700),y]},18,G.dry)+leafy(t=>P(lerp(-300,-140,t),-40,HIGH+24),8,15,[G.dry])+rock(...P(180,-190),18,WORN),
  posts:()=>blur(4,.24,line(each(11,(_,t)=>poly([P(lerp(-220,380,t),-200),P(lerp(-250,350,t),130)],'')),DUSK,17))+each([DEEP,-DEEP],u=>each(POSTS,v=>post(v,u))), beams:()=>beams(0),
  leaves:()=>upright(box(-290,26,580,134,lin([[0,DUSK,0],[.2,DUSK,.55],[1,DUSK,0]],DOWN)))+each([[-290,HUES[0]],[290,HUES[5]]],([v,p])=>leafy(t=>{const [x,y]=P(v,-DEEP,40+t*225);return [x+12*sin(t*760),y]},14,14,[p]))+each(6,bay),
  grapes:()=>each(RAFTERS,(v,i)=>{const [x,y]=ROOF(v,-DEEP-40);return grapes(x,y+7,1.12,i%3==1?MUSCAT:GRAPE)})};

// ---------- the long table, between the posts
const TOP=66, LONG=250;
const chair=(v,u)=>stamp('chair',()=>tube('M-17 0V-98M17 3V-95',4.5,M.wood)+tube('M-17-92Q0-102 17-89M-17-76L17-73',6,M.wood),...P(v,u));
const slab=(v0,v1,u0,u1,h,drop,m)=>path(poly([P(v1,u0,h),P(v1,u1,h),P(v1,u1,h-drop),P(v1,u0,h-drop)]),lit(m,.1),m[3],2)+path(poly([P(v0,u0,h),P(v1,u0,h),P(v1,u0,h-drop),P(v0,u0,h-drop)]),lit(m,.4),m[3],2)+path(poly([P(v0,u0,h),P(v1,u0,h),P(v1,u1,h),P(v0,u1,h)]),lin([m[0],lit(m,.7)]),m[3],2);
// The table lies over the pergola's picture, so it leaves out what the two near posts cover.
const behindPosts=s=>clip(each([[-700,-290],[-290,-130],[-130,130],[130,290],[290,700]],([a,b])=>`M${pt([P(a,-DEEP)[0]+14,700])}H${(P(b,-DEEP)[0]-14).toFixed(1)}V1300H${(P(a,-DEEP)[0]+14).toFixed(1)}Z`),s);
// The remains of the old table lie between the posts, whether the posts are broken or whole.
const wreck=()=>{const trestle=v=>tube(poly([P(v-16,-40),P(v,-30,58),P(v+16,-40)],'')+poly([P(v-10,-36,24),P(v+10,-36,24)],''),7,M.drift);
  return shade(...P(-30,-30),96,24)+trestle(-100)+each([10,-16,-42],(u,i)=>tube(poly([P(-122,u,66),P(i==1?-10:40,u,i==1?26:6)],''),13,M.rust))+path(poly([P(-112,4,72),P(-66,4,56),P(-64,-50,48),P(-72,-50,18),P(-84,-50,34),P(-98,-50,24),P(-112,-50,62)]),body(M.faded),M.faded[3],2)
    +line(each([-102,-88,-74],v=>poly([P(v,2,34-v/3),P(v,-50,26-v/3),P(v,-50,36)],'')),WORN[0],3,.7)
    +at(...P(82,-84),1,tube('M-15 0V-76M15 0V-64M-15-32H15M-15-70L15-60M-15-52H15',5,M.rust),12)+at(...P(-214,-96),1,tube('M-15 0V-70M15 0V-70M-15-30H15M-15-66H15M-15-50H15',5,M.rust),-66)+litter(7,...P(-30,-70),80,12)};
const table={before:wreck, chairs:()=>behindPosts(each(8,(_,t)=>chair(lerp(-220,220,t),84))),
  board:()=>behindPosts(blur(5,.3,path(poly([P(-LONG,-90),P(LONG+30,-90),P(LONG+30,50),P(-LONG,50)]),DUSK))+each([-230,-80,80,230],v=>tube(poly([P(v,-58),P(v,-58,40)],''),9,M.wood))+slab(-LONG,LONG,-66,62,TOP,40,['#FFFFFF','#FFF6E8','#E4BCAC','#A87068'])
    +line(each(20,(_,t)=>poly([P(lerp(-238,238,t),-66,TOP-10),P(lerp(-238,238,t),-66,TOP-38)],'')),'#E4BCAC',2)+line(poly([P(-LONG,-66,TOP-33),P(LONG,-66,TOP-33)],''),CLARET[1],3)+path(poly([P(-LONG,-22,TOP),P(LONG,-22,TOP),P(LONG,22,TOP),P(-LONG,22,TOP)]),CLARET[1],CLARET[2],1.5)),
  plates:()=>behindPosts(each([43,-44],u=>each(8,(_,t)=>{const [x,y]=P(lerp(-220,220,t),u,TOP);return oval(x,y,16,7.5,'#FFFFFF','#3C8C98',2)+oval(x,y,8,3.5,'#FFE4A8')})))};

// ---------- the feast
const bottle=(x,y)=>turned(x,y,[[6,0],[6.5,16],[2.5,26],[2.5,36]],['#98C878','#3C7C48','#245038','#183828'])+box(x-5,y-14,10,9,'#FFF0D0');
const candle=(x,y)=>turned(x,y,[[7,0],[2,6],[4,14]],M.gold)+tube(`M${pt([x,y-16])}v-18`,3,M.cream)+glow(x,y-43,22)+oval(x,y-43,3.4,6.5,'#FFF8C0',SQUASH[1],1.5);
const loaf=(x,y,k=1)=>at(x,y,k,path('M-22 0C-26-22 26-22 22 0Q0 8-22 0Z',body(M.wood),M.wood[3],1.8)+line('M-12-6l5-7M-2-5l5-8M8-4l5-7','#FFF0C8',2.5));
const cake=(x,y)=>drum(x,y,34,4,M.gold)+each([[4,28,24],[29,20,21],[51,12,17]],([h,r,d])=>drum(x,y-h,r,d,M.cream,M.white)+each(Math.round(r/4),(_,t)=>oval(...ring(x,y-h)(r,lerp(-75,75,t),3),3.6,3.6,GRAPE[1],GRAPE[3],1)))+sunflower(x,y-76,11);
const drape=(v,d)=>{const [x,y]=P(v,-DEEP-4),top=y-HIGH+50,tie=y-120;return cloth([[x-d*12,top],[x-d*15,tie-50],[x-d*12,tie],[x-d*17,tie+50],[x-d*20,y-6]],[[x+d*62,top+d*5],[x+d*42,tie-56],[x+d*10,tie],[x+d*17,tie+50],[x+d*24,y-2]],M.cream)+bow(x,tie+12,1,CLARET)+bouquet(x,tie-4,24)};
const BROWN=['#BC7C50','#985832','#703A22','#482214'], TAN=['#FFE0BC','#F2BC8C','#D8946C','#9C5838'], MOSS=['#8CB078','#4C7C54','#305440','#1C3830'];
const pair=()=>blur(3,.35,oval(644,1166,74,13,DUSK))
  +at(672,1162,[1.16,1.08],arm([[-19,-88],[-30,-76],[-33,-62]],TAN,M.cream,11)+suit(MOSS,{b:23,skin:TAN,waistcoat:true,tie:path('M-7.6-95v8.6l15.2-8.6v8.6Z',CLARET[1],CLARET[3],1.2)})+line('M3-58q8 6 14-3',M.gold[1],1.6)+arm([[20,-88],[32,-74],[27,-57]],TAN,M.cream,11)+hand(26,-53,TAN,8)+sunflower(15,-80,7)+head('vineyard-terrace','luca',1,-104,3))
  +at(596,1162,1.1,skirt(62,44,M.cream,{waist:13,hem:SUN})+hemmed(62,44,9,(x,y)=>path(`M${x} ${y-4}l3 4-3 4-3-4Z`,CLARET[1],CLARET[3],.7),{waist:13,at:.8})+bodice(62,M.cream,BROWN,{b:16,waist:13,sash:CLARET})
    +arm([[15,-85],[27,-76],[35,-63]],BROWN,'',12)+arm([[-15,-85],[-29,-72],[-9,-60]],BROWN,'',12)+hand(-7,-46,BROWN,20)+bouquet(-5,-59,15)+head('vineyard-terrace','amara',0,-98,-4))
  +clasped(636,1093,BROWN,TAN);
const couple=()=>at(630,1176,1.26,at(-632,-1160,1,pair()));
// Before the feast: everything for it is still in crates.
const crate=(v,u,w,h)=>slab(v,v+w,u,u+38,h,h,M.drift)+path(poly([P(v+5,u+4,h),P(v+w-5,u+4,h),P(v+w-5,u+34,h),P(v+5,u+34,h)]),HOLE,M.drift[3],1.5)+line(each([.36,.7],t=>poly([P(v+1,u,h*t),P(v+w-1,u,h*t)],'')+poly([P(v+w+1,u,h*t),P(v+w+1,u+37,h*t)],'')),M.drift[3],1.8)+line(each([8,w-8],a=>poly([P(v+a,u,h-3),P(v+a,u,3)],'')),M.drift[0],5,.6);
const unpacked=()=>shade(...P(0,-262),112,22)+tube(poly([P(-96,-236),P(-66,-236,128)],''),5,M.drift)+at(...P(-97,-238),1,path('M-7-34H7L15 2Q0 8-15 2Z',body(G.dry.slice(2).reverse()),G.dry[0],2)+line('M-8-24H8M-4-16L-7 2M4-16L7 2',G.dry[0],1.6),-10)
  +crate(-62,-262,66,44)+each([14,32,50],(a,i)=>at(...P(-62+a,-244,34),1,path('M-6 4V-12Q-6-18-3-22V-32H3V-22Q6-18 6-12V4Z',lin(['#A8B078','#5C6C48'],ACROSS),'#38402C',1.8)+oval(0,-33,3.6,2.4,M.rust[1],M.rust[3],1),i*9-9))
  +crate(22,-276,70,30)+each(5,i=>oval(...P(46,-258,30+i*5),19-i%2,8,WORN[i%2],WORN[3],1.5))+path(curve([P(62,-276,32),P(80,-262,38),P(96,-258,30),P(98,-276,6),P(86,-284,10),P(76,-286,2),P(66,-284,12)],true),body(M.faded),M.faded[3],2)+line(each([70,80,90],v=>poly([P(v,-272,30),P(v+2,-284,12)],'')),M.faded[0],2.5,.7)+litter(8,...P(30,-300),100,12);
// Evening has come under the leaves.
const dusk=()=>behindPosts(upright(box(-290,52,580,HIGH-52,lin([[0,'#4C1440',0],[.07,'#4C1440',.7],[.3,'#5C1C44',.55],[.55,'#6C2C44',.2],[.85,'#6C2C44',0]],DOWN)))+each([-210,0,210],v=>glow(...P(v,40,130),100,'#FFB850',.45)));
// A wheel of sunflowers hangs between the middle posts, and the low sun fills it.
const WHEEL=[626,1000,150];
const wheel=()=>{const [x,y,r]=WHEEL,on=(a,d=0)=>[x+(r+d)*cos(a),y+(r+d)*sin(a)];return glow(x,y,182,'#FFD878',.7)+oval(x,y,r,r,rad(['#FFFFF0','#FFF0B4','#FFC050'],[.5,.5,.55]))
  +fade(.5,path(each(18,i=>poly([on(i*20,-r*.72),on(i*20-4,-6),on(i*20+4,-6)])),'#FFFFE8'))+line(curve(times(24,i=>on(i*15)),true),M.wood[3],9)
  +each(66,i=>vineLeaf(...on(i*137.5,rnd(-10,15)),rnd(13,18),[WINE,AMBER,OLIVE][i%3],rnd(.4,.85)))+each(15,i=>sunflower(...on(i*24-90,rnd(-3,5)),i%2?18:25))};
const feast={before:unpacked,dishes:()=>{const T=(v,u=0)=>P(v,u,TOP);return behindPosts(bottle(...T(-232))+loaf(...T(-200))+candle(...T(-122))+bouquet(...P(-90,0,TOP+14),20)+loaf(...T(-20))+candle(...T(30))+bottle(...T(66))+cake(...T(196,-4)))},
  drapes:()=>dusk()+drape(-290,1)+drape(290,-1)+wheel(), petals:()=>petals(46,626,1160,130,24,[SUN,M.cream,CLARET]), couple};

// ---------- strings of bulbs, from the tower to the pergola and to a pole
const bulbs=(a,b,drop,k)=>{const f=sag(a,b,drop);return line(curve(trace(f)),IRON[3],2.5)+each(k,i=>stamp('bulb',()=>glow(0,16,34,'#FFE080',.85)+box(-3,0,6,8,IRON[2])+oval(0,16,8.5,10,rad(['#FFFFFF','#FFF4B0','#FFC040'],[.45,.45,.6]),M.gold[3],1.3),...f((i+.5)/k)))};
const lights={before:()=>shade(74,884,22,7)+tube('M66 884L96 730',7,M.drift)+line('M96 734Q104 850 150 856t70 16',M.rust[3],2.5)+each([[104,800],[126,852],[190,868]],([x,y])=>oval(x,y+10,7,9,WORN[1],WORN[3],1.5))+weeds(60,888,.8),
  pole:()=>shade(74,884,22,7)+tube('M66 884V700',7,M.wood)+oval(66,696,7,7,body(M.gold),M.gold[3],2),
  left:()=>bulbs([66,706],P(-322,-DEEP,HIGH),58,7)+bulbs([66,706],V(-94,0,110),30,4),
  right:()=>each([[-290,-130,3],[-130,130,5],[130,290,3]],([a,b,k])=>bulbs(P(a,-DEEP-8,HIGH-44),P(b,-DEEP-8,HIGH-44),k*4,k))};

// ---------- bread oven
const kiln=old=>{seed(51);const m=old?FADED:TERRA,stone=old?WORN:SAND,dome='M-84-74C-88-196 88-196 84-74Q0-44-84-74Z';
  return shade(160,1076,112,34)+at(152,1076,1,box(22,old?-184:-212,30,70,round(m),m[3])+(old?'':box(16,-220,42,11,body(stone),stone[3]))+drum(0,-14,96,54,stone)+line(each(2,j=>each(6,i=>`M${pt(ring(0,-14)(96,-68+i*26+j*12,j*26+2))}v-22`))+curve(trace(t=>ring(0,-14)(96,lerp(-90,90,t),27),9)),stone[2],2)
    +path(dome,rad(m.slice(0,3),[.3,.25,.85]),m[3],3)+clip(dome,line(each(5,j=>`M-90 ${-92-j*19}Q0 ${-62-j*21} 90 ${-92-j*19}`+each(7,i=>`M${-78+i*26+j%2*13} ${-78-j*20-Math.abs(i-3)**2}v-15`)),m[2],1.8)+(old?path(blob(-40,-140,24,15,7,.3),HOLE):''))
    +path(arch(4,-48,46,70),body(stone),stone[3])+line(each(7,i=>`M${pt([4+34*cos(180+i*30),-72+34*sin(180+i*30)])}l${pt([12*cos(180+i*30),12*sin(180+i*30)])}`),stone[3],1.6)+path(arch(4,-48,33,57),old?HOLE:rad(['#FFB040','#B83820','#541C24'],[.5,.9,.9]),stone[3],2)
    +path(arch(4,26,28,46),HOLE,stone[3],2)+(old?tube('M-34-88L42-62',8,M.drift)+weeds(-70,24)+weeds(60,-150,.6)+rock(84,30,15,m):each([[-12,17],[4,18],[20,17],[-4,3],[12,3]],([x,y])=>oval(x,y,8,8,M.wood[0],M.wood[2],2.5))))};
const flame=n=>()=>at(156,1026,1,each([[SQUASH[1],1],[SUN[0],.55]],([c,k])=>each([-15,15,0],(x,i)=>{const h=k*((x?28:40)+7*sin(n*60+i*130)),s=5*cos(n*60+i*100);return path(`M${pt([x-11*k,0])}Q${pt([x-15*k,-h*.5])} ${pt([x+s,-h])}Q${pt([x+15*k,-h*.5])} ${pt([x+11*k,0])}Z`,c)})));
const oven={before:()=>kiln(1), dome:()=>kiln(0), fire:times(6,flame),
  bread:()=>tube('M52 1096L40 950',5,M.wood)+oval(38,934,15,23,body(M.wood),M.wood[3])+shade(256,1112,38)+turned(256,1112,[[26,0],[34,14],[37,28]],M.gold)+oval(256,1084,37,15,'#FFF6E8',M.gold[3],2)+loaf(244,1082,.9)+loaf(270,1086,.85)+loaf(254,1094,.85)};

// ---------- the steps down to the yard
const flight=old=>{seed(61);const s=old?WORN:SAND;return each(5,i=>{const u=EDGE-i*42,h=-i*DROP/5,w=100+i*6;
  return slab(-w+(old&&i%2?44:0),w-(old&&i==2?60:0),u-42,u+(i?0:8),h,DROP+h,[s[0],lit(s,.35),s[2],s[3]])+(old?line(`M${pt(P(rnd(-50,50),u,h))}l-6 9 7 6-3 14`,s[3],2)
    :each(9,(n,t)=>{const v=lerp(-w+14,w-14,t);return path(poly([[-9,3],[9,3],[9,14],[-9,14]].map(([a,b])=>P(v+a,u-42,h-b))),(n+i)%2?'#3C8C98':TERRA[1])}))})};
// Setts in rows across the way to the yard, between two kerbs; the last of them are lost in the sand.
const WAY=t=>[561-40*t-66*t*t,1366+t*190];
const cobbles=old=>{const row=(j,k)=>{const [x,y]=WAY(j/k);return v=>[x+v*(76+j*.9),y+v*7]};
  return (old?'':path(poly([row(0,11)(-1),row(0,11)(1),row(8,11)(1),row(8,11)(-1)]),lin([[0,'#A8684C'],[.8,'#A8684C'],[1,'#A8684C',0]],DOWN)))+each(12,j=>{const f=row(j,11),k=j%2?6:7;return each(k,i=>{const edge=i==0||i==k-1,m=old?FADED:edge?SAND:pick([TERRA,TERRA,OCHRE,SAND]),[x,y]=f(lerp(-.88,.88,i/(k-1))*(j%2?.92:1));
    return rnd()<(old?.6:(j-7)*.28)?'':path(blob(x,y+3,edge?13:11.5,8,7,.07),m[3])+path(blob(x,y,edge?13:11.5,7.6,7,.07),lin([lit(m,rnd(.75,.95)),lit(m,rnd(.4,.55))]),m[3],1.2)})})};
const steps={before:()=>flight(1)+cobbles(1)+each([[490,1260],[660,1300],[540,1330],[450,1360],[620,1400]],p=>weeds(...p,rnd(.7,1))), stairs:()=>flight(0), cobbles:()=>cobbles(0)};

// ---------- pots along the wall
const pot=(x,y,k,m)=>at(x,y,k,turned(0,0,[[17,0],[27,20],[28,38]],m)+drum(0,-36,31,7,m)+oval(0,-43,24,10,HOLE));
const POTS=[-500,-388,-276,-164,170,440].map(v=>P(v,EDGE-44,-DROP)), LEMONS=[3,4];
const pots={before:()=>each(POTS,([x,y],i)=>i%2?at(x,y-16,1,pot(0,20,.85,FADED),i%4==1?80:-75)+rock(x+30,y+4,9,FADED):pot(x,y,.9,FADED)+tube(`M${x} ${y-38}q-4-30 10-44q8-2 10 12`,2,M.drift)+weeds(x-4,y-36,.6)),
  pots:()=>each(POTS,([x,y])=>shade(x,y,32)+pot(x,y,.95,TERRA)),
  flowers:()=>each(POTS,([x,y],i)=>LEMONS.includes(i)?tube(`M${x} ${y-40}v-40`,5,M.wood)+shrub(x,y-104,.92,G.leaf)+each(scatter(7,x,y-108,33,26),([u,v])=>oval(u,v,6.5,8,body(SUN),SUN[3],1.4))
    :shrub(x,y-62,.72,OLIVE)+each([[-23,-76,18],[22,-82,17],[-2,-106,21],[4,-62,16]],([u,v,r])=>sunflower(x+u,y+v,r)))};

// ---------- Luca's barrels, and the vat in which the grapes are trodden
const cask=(x,y,k,old)=>{const m=old?M.drift:M.wood,hoop=old?M.rust:IRON;return at(x,y,k,path('M-24-33Q6-66 42-56C70-44 72-6 52 10Q40 30 14 38Z',lin([m[1],m[2]]),m[3])+line('M2-48C40-52 60-6 38 24M22-57C56-54 72-16 52 10',hoop[2],5)+oval(0,0,39,41,hoop[1],hoop[3])+oval(0,0,34,36,m[2])+oval(1,1,30,32,body(m))
  +line('M-16-25V27M0-30V32M16-25V27',m[2],1.6)+(old?path('M0-30Q9-30 16-25V16L0 4Z',HOLE):path(heart(0,-5,12),CLARET[1],CLARET[3],1.5)+tube('M0 18v9',4,M.gold)))};
const barrels={before:()=>shade(880,1452,90,20)+cask(880,1420,.95,1)+tube('M930 1466L1010 1446M950 1442L1016 1470',9,M.drift)+oval(790,1458,38,15,'none',M.rust[2],5)+weeds(836,1466)+weeds(980,1446,.8),
  lower:()=>shade(890,1462,140,22)+tube('M768 1456L1000 1474',11,M.rust)+each(3,i=>cask(800+i*82,1416+i*7,1)), upper:()=>each(2,i=>cask(842+i*82,1350+i*7,1)),
  garland:()=>leafy(sag([812,1316],[984,1322],-18),15,15,[WINE,AMBER,OLIVE])+grapes(886,1312,1)+grapes(980,1330,.95,MUSCAT)+pumpkin(742,1472,.8)+pumpkin(1036,1476,.75,M.cream)};
const VX=200, VY=1424;
const tub=old=>{const m=old?M.drift:M.wood,R=ring(VX,VY);return shade(VX+10,VY+14,104,38)+drum(VX,VY,92,64,m)+oval(VX,VY-64,82,34,old?HOLE:m[2],m[3],2)+line(each(11,(_,t)=>`M${pt(R(92,lerp(-75,75,t)))}v-62`),m[2],2)
  +(old?each([-30,15],a=>path(poly([R(92,a,66),R(92,a+15,66),R(92,a+15,22),R(92,a,36)]),HOLE))+litter(10,VX,VY-60,60,18):'')+each(old?[12]:[12,50],h=>tube(curve(trace(t=>R(93,lerp(-90,90,t),h),11)),5,old?M.rust:IRON))};
const basket=(x,y,m)=>shade(x,y,36)+turned(x,y,[[22,0],[30,16],[33,32]],M.gold)+line(`M${x-27} ${y-10}q27 16 54 0M${x-31} ${y-21}q31 18 62 0`,M.gold[2],2)+oval(x,y-32,33,13,m[2],M.gold[3],2)+each([-16,16,0],u=>at(x+u,y-30,[1,-.8],grapes(0,0,.9,m)))+vineLeaf(x+22,y-34,13,OLIVE);
const vat={before:()=>tub(1)+weeds(VX-84,VY+30)+weeds(VX+90,VY+26,.9), tub:()=>tub(0),
  grapes:()=>oval(VX,VY-62,80,31,GRAPE[2])+each(scatter(24,VX,VY-84,66,24),([x,y],i)=>at(x,y,1,grapes(0,-12,.85,i%7==3?MUSCAT:i%3?GRAPE:CLARET),rnd(-70,70)))+each([[-62,-84],[48,-100],[70,-66]],([u,v])=>vineLeaf(VX+u,VY+v,17,OLIVE,.75)),
  baskets:()=>basket(72,1466,MUSCAT)+basket(330,1462,GRAPE)};

export const decorations={vines,farmhouse,floor,oven,pergola,table,steps,feast,lights,pots,barrels,vat};
export const stack=['back',...Object.keys(decorations),'front'];
// An evening sky behind the strings of bulbs on their task card, because they are seen best at dusk.
const evening=()=>box(0,600,400,400,lin(['#5C4A9C','#A4609C','#F09C84'],[0,.19,0,.57]));
export const icons={vines:[560,400,340],farmhouse:[160,346,334],floor:[290,930,300],oven:[20,850,290,'floor'],pergola:[308,540,720,'floor'],table:[440,800,420,'floor','pergola'],steps:[386,1170,366],
  feast:[470,850,350,'floor','pergola','table'],lights:[46,676,150,evening],pots:[268,1080,230,'floor'],barrels:[712,1220,352],vat:[36,1220,330]};
export const cover=[110,670];
export const portrait={box:[522,938,224,246],draw:pair};
